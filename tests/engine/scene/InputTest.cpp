/*
 * Feeds presses, moves, releases, keys and text to a stage's input between frames and checks what
 * the next frame shows of them. Events are gathered as they come, and a step of the stage turns
 * them into touches and key states, so the tests step first and read afterwards.
 */
#include "engine/scene/Input.h"

#include "engine/scene/Probe.h"

#include <gtest/gtest.h>
#include <string>

namespace Engine {
namespace {

class InputTest : public StageFixture {
protected:
    /// Runs a frame, and lists its touches as finger, phase and x.
    std::string NextTouches() {
        Frame();
        std::string text;
        // The phase's number picks a letter from the literal, so the text rests on the order of
        // the enum's values. A finger 0 that begins at x 1 gives "0B1 ".
        for (const Touch& touch : input.touches())
            text += std::to_string(touch.finger) + "BMSE"[static_cast<int>(touch.phase)] +
                std::to_string(static_cast<int>(touch.position.x)) + ' ';
        return text;
    }

    Input& input = stage.input();
};

TEST_F(InputTest, TapsWithinOneFrameAreSpreadOverSeveralWithoutDelayingOtherFingers) {
    input.Press(0, {1, 0});
    input.Release(0, {2, 0});
    input.Press(0, {3, 0});
    input.Press(1, {7, 0});
    EXPECT_TRUE(input.touches().empty());
    EXPECT_EQ(NextTouches(), "0B1 1B7 ");
    // A finger shows one phase a frame, so the release waits for the second frame and the new
    // press for the third. Finger 1 has nothing waiting and begins at once.
    EXPECT_EQ(NextTouches(), "0E2 1S7 ");
    EXPECT_EQ(NextTouches(), "1S7 0B3 ");
}

TEST_F(InputTest, MovesAddUpWithinAFrame) {
    input.Move(0, {9, 0});
    EXPECT_EQ(NextTouches(), "") << "the finger isn't down";
    input.Press(0, {1, 0});
    Frame();
    input.Move(0, {2, 0});
    input.Move(0, {5, 1});
    EXPECT_EQ(NextTouches(), "0M5 ");
    // Both moves count as one, from (1, 0) to (5, 1).
    EXPECT_EQ(input.touches()[0].delta, (Vector2{4, 1}));
    EXPECT_EQ(NextTouches(), "0S5 ");
    EXPECT_EQ(input.touches()[0].delta, Vector2{});
}

TEST_F(InputTest, CancelledTouchesEndWhereTheyAreAndTheirFingersAreIgnoredUntilTheNextPress) {
    input.Press(0, {1, 0});
    Frame();
    input.Move(0, {4, 0});
    input.Press(1, {7, 0});
    input.CancelTouches();
    // Finger 1 was pressed before the cancelling, so it still gets its beginning, and its
    // cancelled end a frame later.
    EXPECT_EQ(NextTouches(), "0E4 1B7 ");
    EXPECT_TRUE(input.touches()[0].isCanceled);
    input.Move(0, {9, 0});
    EXPECT_EQ(NextTouches(), "1E7 ");
    EXPECT_TRUE(input.touches()[0].isCanceled);
    input.Release(0, {9, 0});
    EXPECT_EQ(NextTouches(), "");
    input.Press(0, {2, 0});
    input.Release(0, {2, 0});
    EXPECT_EQ(NextTouches(), "0B2 ");
    EXPECT_EQ(NextTouches(), "0E2 ");
    EXPECT_FALSE(input.touches()[0].isCanceled);
}

TEST_F(InputTest, PressesTextAndScrollingLastOneFrame) {
    input.PressKey(Key::W);
    input.PressKey(Key::Back);
    // Released before any frame has run, yet the frame must still report the press.
    input.ReleaseKey(Key::Back);
    input.Type("a");
    input.Type("b");
    input.Scroll(2);
    Frame();
    EXPECT_TRUE(input.wasPressed(Key::Back));
    EXPECT_FALSE(input.isHeld(Key::Back));
    EXPECT_EQ(input.typed(), "ab");
    EXPECT_EQ(input.scroll(), 2);

    Frame();
    EXPECT_TRUE(input.isHeld(Key::W));
    EXPECT_FALSE(input.wasPressed(Key::W));
    EXPECT_EQ(input.typed(), "");
    EXPECT_EQ(input.scroll(), 0);
}

} // namespace
} // namespace Engine
