/*
 * Runs a real window on SDL's offscreen driver and feeds it made-up events. An event is pushed to
 * SDL's queue and the next RunFrame takes it from there; the tests then look at the stage's input,
 * at the log of a probe or at the pixels. Input such as a pressed key belongs to the frame just
 * run, so it is checked before the next event is delivered.
 */
#include "engine/platform/Window.h"

#include "engine/scene/Probe.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Image.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <array>
#include <cstdint>
#include <cstdlib>
#include <gmock/gmock.h>
#include <optional>
#include <tuple>

namespace Engine {
namespace {

using testing::HasSubstr;

class WindowTest : public StageFixture {
protected:
    WindowTest() {
        ::setenv("SDL_VIDEODRIVER", "offscreen", true);
        // SDL chooses its driver when video starts, so the variable must be set before the window
        // is made.
        window.emplace(stage, "Test");
        window->RunFrame();
    }
    ~WindowTest() override { ::unsetenv("SDL_VIDEODRIVER"); }

    // Runs exactly one frame for the event. A test that wants to watch that frame itself must push
    // the event on its own.
    void Deliver(SDL_Event event) {
        SDL_PushEvent(&event);
        window->RunFrame();
    }
    void DeliverWindowEvent(Uint8 change) {
        Deliver({.window = {SDL_WINDOWEVENT, 0, 0, change, 0, 0, 0, 0, 0}});
    }
    // Places the finger at half the width and a quarter of the height, counted from the top.
    void DeliverFinger(Uint32 type, SDL_FingerID id) {
        Deliver({.tfinger = {type, 0, 1, id, 0.5f, 0.25f, 0, 0, 1, 0}});
    }
    void DeliverKey(SDL_Scancode place, SDL_Keycode meaning, Uint8 repeat = 0) {
        Deliver({.key = {SDL_KEYDOWN, 0, 0, SDL_PRESSED, repeat, 0, 0, {place, meaning, 0, 0}}});
    }

    /// Lets another window cover this one, and returns whether the next frame is drawn over it.
    bool DrawsAgain() {
        // Paints the buffer red as the mark of the other window. If the frame draws, the red in
        // the corner is gone; so this works only for pictures that have no red there.
        glClearColor(1, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        window->RunFrame();
        std::array<std::uint8_t, 4> pixel{};
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel.data());
        return pixel[0] == 0;
    }

    // Optional, because a plain member would be made before the constructor's body has chosen the
    // driver.
    std::optional<Window> window;
    Input& input = stage.input();
};

TEST_F(WindowTest, TheMouseIsTheFirstFingerAndCountsFromTheBottom) {
    Deliver({.button = {SDL_MOUSEBUTTONDOWN, 0, 0, 0, SDL_BUTTON_LEFT, SDL_PRESSED, 1, 0, 10, 30}});
    ASSERT_EQ(input.touches().size(), 1u);
    EXPECT_EQ(input.touches()[0].finger, 0);
    // SDL counts y from the top, the stage from the bottom: in a window 720 high, 30 becomes 690.
    EXPECT_NEAR(input.touches()[0].position.Distance({10, input.screenSize.y - 30}), 0, 0.01f);
}

TEST_F(WindowTest, FingersGetTheLowestFreeNumber) {
    DeliverFinger(SDL_FINGERDOWN, 70);
    DeliverFinger(SDL_FINGERDOWN, 71);
    DeliverFinger(SDL_FINGERUP, 70);
    // Finger 70 had number 0 and 71 has 1. Lifting 70 frees the 0, which 72 now takes, while 71
    // keeps its number and stands first in the list.
    DeliverFinger(SDL_FINGERDOWN, 72);
    ASSERT_EQ(input.touches().size(), 2u);
    EXPECT_EQ(input.touches()[0].finger, 1);
    EXPECT_EQ(input.touches()[1].finger, 0);
    // A quarter from the top is three quarters from the bottom.
    EXPECT_EQ(input.touches()[1].position, Vector2::Scale(input.screenSize, {0.5f, 0.75f}));
}

TEST_F(WindowTest, LosingTheFocusOrMinimisingEndsTheTouchWithoutAClick) {
    for (const Uint8 change : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED}) {
        DeliverFinger(SDL_FINGERDOWN, 70);
        DeliverWindowEvent(change);
        ASSERT_EQ(input.touches().size(), 1u);
        EXPECT_EQ(input.touches()[0].phase, TouchPhase::Ended);
        EXPECT_TRUE(input.touches()[0].isCanceled);
        // The finger still rests on the screen, but its touch is over, and moving it must not
        // start another.
        DeliverFinger(SDL_FINGERMOTION, 70);
        EXPECT_TRUE(input.touches().empty());
        // Lifts the finger, so that the next round begins with a new touch.
        DeliverFinger(SDL_FINGERUP, 70);
    }
}

TEST_F(WindowTest, TheLayoutSaysWhichKeyIsEscapeButLettersGoByTheirPlace) {
    const std::tuple<SDL_Scancode, SDL_Keycode, Key> cases[] = {
        {SDL_SCANCODE_ESCAPE, SDLK_ESCAPE, Key::Back},
        {SDL_SCANCODE_CAPSLOCK, SDLK_ESCAPE, Key::Back},
        {SDL_SCANCODE_W, SDLK_z, Key::W}, // as on a French keyboard
    };
    for (const auto& [place, meaning, key] : cases) {
        DeliverKey(place, meaning);
        EXPECT_TRUE(input.wasPressed(key)) << place;
    }
    // The other way round: the key in the place of Escape means Caps Lock here, so it must not go
    // back.
    DeliverKey(SDL_SCANCODE_ESCAPE, SDLK_CAPSLOCK);
    EXPECT_FALSE(input.wasPressed(Key::Back));
}

TEST_F(WindowTest, OnlyEditingKeysRepeat) {
    // The last argument marks the event as a repeat from a key that is held down.
    DeliverKey(SDL_SCANCODE_ESCAPE, SDLK_ESCAPE, 1);
    EXPECT_FALSE(input.wasPressed(Key::Back));
    DeliverKey(SDL_SCANCODE_BACKSPACE, SDLK_BACKSPACE, 1);
    EXPECT_TRUE(input.wasPressed(Key::Backspace));
}

TEST_F(WindowTest, MinimisingPausesAndFramesGoOnWithoutDrawing) {
    int drawn = 0;
    const auto probe = MakeProbe("a");
    probe->object()->Add<Camera>()->afterDrawing->Add([&] { ++drawn; });
    window->RunFrame();
    // Throws away what the probe has logged so far, so that each check below sees the calls of one
    // frame.
    Taken();

    DeliverWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(Taken(), "a.frame a.late ");
    DeliverWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_EQ(Taken(), "a.pause a.frame a.late ");
    // One drawing came from the frame before the events and one from the frame that lost the
    // focus. The minimised frame still ran its calls, but added none.
    EXPECT_EQ(drawn, 2);
    DeliverWindowEvent(SDL_WINDOWEVENT_RESTORED);
    EXPECT_EQ(Taken(), "a.resume a.frame a.late ");
    EXPECT_EQ(drawn, 3);
}

TEST_F(WindowTest, AMenuIsDrawnOnlyWhenItChangesOrTheWindowIsExposed) {
    const auto menu = Template::Parse(R"(
        <UIRoot><Object name="Camera"><Image name="Night" inset="0" face="#0000FF"/></Object></UIRoot>)")
                          .Instantiate();
    EXPECT_TRUE(DrawsAgain());
    EXPECT_FALSE(DrawsAgain());

    for (const Uint8 change :
         {SDL_WINDOWEVENT_EXPOSED, SDL_WINDOWEVENT_SIZE_CHANGED, SDL_WINDOWEVENT_RESTORED}) {
        SDL_Event event{.window = {SDL_WINDOWEVENT, 0, 0, change, 0, 0, 0, 0, 0}};
        // Pushed without Deliver, whose own frame would already use up the redraw that DrawsAgain
        // is to see.
        SDL_PushEvent(&event);
        EXPECT_TRUE(DrawsAgain()) << int(change);
        EXPECT_FALSE(DrawsAgain()) << int(change);
    }
    // Only the clock jumps here; no window event tells of the sleep.
    time.SetUtc(time.UtcNow() + std::chrono::hours(8));
    EXPECT_TRUE(DrawsAgain()) << "the computer has slept";

    menu->Find<Image>()->color.a = 0.5f;
    EXPECT_TRUE(DrawsAgain());
    EXPECT_FALSE(DrawsAgain());

    // An enabled camera has the picture drawn in every frame, even if nothing changes. Once it is
    // off, one more drawing follows and then none.
    const auto camera = stage.root()->Create("Match")->Add<Camera>();
    EXPECT_TRUE(DrawsAgain());
    EXPECT_TRUE(DrawsAgain());
    camera->enabled(false);
    EXPECT_TRUE(DrawsAgain()) << "the menu covers the match's last picture";
    EXPECT_FALSE(DrawsAgain());
}

TEST_F(WindowTest, TheStageResumesAfterTheComputerHasSlept) {
    const auto probe = MakeProbe("a");
    window->RunFrame();
    Taken();
    time.SetUtc(time.UtcNow() + std::chrono::hours(8));
    window->RunFrame();
    // The jump of the clock is noticed within one frame, which pauses and resumes before its usual
    // calls.
    EXPECT_EQ(Taken(), "a.pause a.resume a.frame a.late ");
    window->RunFrame();
    EXPECT_EQ(Taken(), "a.frame a.late ");
}

TEST_F(WindowTest, ClosingQuits) {
    MakeProbe("a");
    SDL_Event quit{.type = SDL_QUIT};
    // The event must wait in the queue before Run starts, since Run holds this thread until the
    // window quits.
    SDL_PushEvent(&quit);
    window->Run();
    EXPECT_THAT(Taken(), HasSubstr("a.quit"));
}

} // namespace
} // namespace Engine
