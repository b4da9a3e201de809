/*
 * Checks the countdown before a match: its numbers, its heartbeat and the single call that starts
 * the game. Count shows the screen with a callback that raises starts, and the tests then run
 * frames and compare.
 */
#include "app/match/lobby/UIPrepareToStart.h"

#include "app/AppFixture.h"
#include "engine/scene/SoundJournal.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {
namespace {

struct UIPrepareToStartTest : AppFixture {
    UIPrepareToStartTest() { Start(); }

    void Count(float seconds) {
        UIPrepareToStart::instance()->InitScreen(true, seconds, [this] { ++starts; });
    }

    int starts = 0;
};

TEST_F(UIPrepareToStartTest, CountsWholeSecondsWithAHeartbeat) {
    Engine::SoundJournal sounds;
    Count(3.2f);
    std::vector<std::string> shown;
    int frames = 0;
    // The limit ends the loop if the callback never comes.
    for (; starts == 0 && frames < 500; ++frames) {
        const std::string second = ui.Find("labelTimer")->Get<Engine::TextLabel>()->text();
        if (shown.empty() || shown.back() != second) shown.push_back(second);
        ui.Frame();
    }
    // 3.2 seconds are rounded up to 4, and zero is shown as well. That last number is why the
    // start comes about a second after the time given.
    EXPECT_THAT(shown, testing::ElementsAre("4", "3", "2", "1", "0"));
    EXPECT_NEAR(frames * ui.frameSeconds, 4.19, 0.03);
    EXPECT_THAT(sounds.Take(), testing::Contains("game_heartbeat").Times(4));
    EXPECT_TRUE(UIPrepareToStart::instance()->isGameStart());

    ui.Wait(0.5);
    EXPECT_FALSE(UIPrepareToStart::instance()->object()->active());
    EXPECT_EQ(starts, 1);
}

TEST_F(UIPrepareToStartTest, ShowsAgainForTheNextMatch) {
    Count(0.5f);
    // Lets the first countdown run out completely before the second begins.
    ui.Wait(2);
    Count(3);
    ui.Wait(0.6);
    EXPECT_FALSE(UIPrepareToStart::instance()->isGameStart());
    EXPECT_THAT(ui.Texts("PrepareToStart"), testing::ElementsAre("Hunt them down. Let nobody leave", "3"));
    ExpectGoodLayout("countdown");
}

TEST_F(UIPrepareToStartTest, IsSkippedWhenTheTimerHasRunOut) {
    Count(0);
    // The callback comes within the call itself, as no frame has run.
    EXPECT_EQ(starts, 1);
    EXPECT_FALSE(ui.IsShown("PrepareToStart"));
}

} // namespace
} // namespace GameCore::UI
