/*
 * Checks how the emotion wheel opens, sends a choice, locks and closes. It is one long sequence in
 * which each block starts from the state and the elapsed time left by the one before, so its waits
 * cannot be changed singly.
 */
#include "app/match/hud/HudFixture.h"
#include "app/match/hud/emotions/EmotionController.h"
#include "engine/widgets/Button.h"

namespace GameCore::UI {
namespace {

class EmotionTest : public HudFixture {
protected:
    void OpenWheel() {
        ui.Tap("btnOpenEmotions");
        ui.Wait(0.3);
    }
    bool isWheelOpen() const { return ui.Find("emotionsData/Run")->transform().localScale().x > 0; }
};

TEST_F(EmotionTest, TheSecondTapOnAChoiceSendsItAndLocksTheWheel) {
    EnterMatch();
    OpenWheel();
    ui.Tap("emotionsData/Hello/button");
    ui.Tap("emotionsData/Run/button");
    EXPECT_THAT(ui.Texts("emotionBubbles"), IsEmpty());
    ui.Tap("emotionsData/Run/button");
    mate().ShowEmotion(1);
    // No emotion has this index, so it must add no bubble.
    mate().ShowEmotion(99);
    EXPECT_THAT(ui.Texts("emotionBubbles"), ElementsAre("Run!", "Thanks!"));

    ui.Wait(1.6);
    EXPECT_THAT(ui.Texts("emotionBubbles"), IsEmpty());
    The<Engine::Button>("btnOpenEmotions")->Click();
    ui.Wait(1.5);
    EXPECT_FALSE(isWheelOpen());

    OpenWheel();
    // With the 0.3 s in OpenWheel the wheel is open at 2.8 s and closed at 3.4 s.
    ui.Wait(2.5);
    EXPECT_TRUE(isWheelOpen());
    ui.Wait(0.6);
    EXPECT_FALSE(isWheelOpen());

    EmotionController::inst()->Block(1);
    ui.Wait(0.9);
    // Comes 0.9 s into a block of 1 s and is ignored; the next try, at 1.2 s, works.
    The<Engine::Button>("btnOpenEmotions")->Click();
    ui.Wait(0.3);
    EXPECT_FALSE(isWheelOpen());
    OpenWheel();
    EXPECT_TRUE(isWheelOpen());
}

} // namespace

} // namespace GameCore::UI
