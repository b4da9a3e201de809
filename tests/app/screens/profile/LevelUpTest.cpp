#include "app/client/flow/ActionQueueController.h"
#include "app/client/flow/StateMachine.h"
#include "app/screens/ScreenFixture.h"
#include "app/screens/character/UICharacterSelection_CategorySwitcher.h"
#include "app/ui/framework/PopupManager.h"
#include "app/ui/menus/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {
namespace {

class LevelUpTest : public ScreenFixture {
protected:
    LevelUpTest() {
        Start([](Standin::Player& player) { player.UnlockCharacter(101); });
    }

    void RaiseProfile(int levels) {
        ChangeAccount([levels](Standin::Player& player) {
            // The level is read afresh in each pass, since the experience needed depends on the
            // level just reached. From level 1, three passes lead to 2, 3 and 4.
            for (int i = 0; i < levels; ++i)
                player.AddExperience(Data::Config::Inst().LevelExperience[player.user.level()].experience);
        });
        ui.Wait(1);
    }

    void RaiseCharacter(int id) {
        ChangeAccount([id](Standin::Player& player) {
            player.Character(id).set_level(player.Character(id).level() + 1);
        });
        ui.Wait(4);
    }
};

TEST_F(LevelUpTest, EachLevelOfTheProfileGetsItsDialogAndItsRewardCountsOnce) {
    RaiseProfile(3);
    for (int level = 2; level <= 4; ++level) {
        const int reward = Data::Config::Inst().GetRewardForProfileLevelUp(level).currencyReward.silver;
        EXPECT_THAT(
            ui.Texts("dialogs"),
            testing::IsSupersetOf({std::to_string(level), "+" + std::to_string(reward) + " silver"}));
        // Level 3 is left by the back key and the others by the button, so the queue has to move
        // on after either.
        level == 3 ? Back() : ui.Tap("btnNext");
        ui.Wait(5);
    }
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
    // A reward counted twice on screen would show here as a difference from the profile.
    EXPECT_EQ(UIReferenceResources::Instance()->Gold(), gold());
    EXPECT_EQ(UIReferenceResources::Instance()->Silver(), silver());
}

TEST_F(LevelUpTest, TheBackKeyReleasesTheQueueAndTheButtonLeadsToTheParameters) {
    // Both dialogs are queued, the survivor's first; the maniac's may appear only after the first
    // is closed.
    RaiseCharacter(1);
    RaiseCharacter(101);
    EXPECT_TRUE(ui.IsShown("survivorInterface"));
    Back();
    ui.Wait(1);
    EXPECT_TRUE(ui.IsShown("maniacInterface"));

    ui.Tap("dialogs/btnClose");
    ui.Wait(1);
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
    EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    EXPECT_EQ(
        UICharacterSelection_CategorySwitcher::instance()->state(),
        UICharacterSelection_CategorySwitcher::States::Parameters);
}

TEST_F(LevelUpTest, TheApplicationMayEndWhileDialogsWait) {
    RaiseProfile(2);
    // There is nothing to expect afterwards: the test is that ending with a dialog open and
    // another queued goes well.
    Quit();
}

TEST_F(LevelUpTest, BothDialogsFitEveryScreenForANewAccount) {
    ExpectGoodDialog(
        "ProfileLevelUp", [this] { RaiseProfile(1); }, "-new");
    ExpectGoodDialog(
        "LevelUp", [this] { RaiseCharacter(1); }, "-new");
}

TEST_F(LevelUpTest, BothDialogsFitEveryScreenForARichAccount) {
    ChangeAccount([](Standin::Player& player) {
        // One raise then ends at MaxLevel - 1, still below the limit.
        player.user.set_level(Data::Profile::MaxLevel - 2);
        player.Character(101).set_level(Data::Profile::MaxLevel - 2);
    });
    // The jump in levels brings dialogs of its own, which have to go before the one under test.
    DismissDialogs();
    ExpectGoodDialog(
        "ProfileLevelUp", [this] { RaiseProfile(1); }, "-rich");
    ExpectGoodDialog(
        "LevelUp", [this] { RaiseCharacter(101); }, "-rich");
}

} // namespace
} // namespace GameCore::UI
