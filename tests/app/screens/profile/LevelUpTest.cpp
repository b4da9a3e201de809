#include "app/AppFixture.h"
#include "app/LayoutCheck.h"
#include "app/client/flow/ActionQueueController.h"
#include "app/client/flow/StateMachine.h"
#include "app/screens/character/UICharacterSelection_CategorySwitcher.h"
#include "app/ui/framework/PopupManager.h"
#include "app/ui/menus/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "standin/backend/Player.h"

namespace GameCore::UI {
namespace {

class LevelUpTest : public AppFixture {
protected:
    LevelUpTest() {
        Start([](Standin::Player& player) { player.UnlockCharacter(101); });
    }

    void RaiseProfile(int levels) {
        ChangeAccount([levels](Standin::Player& player) {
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

    void PressBack() {
        ui.PressBack();
        ui.Wait(1);
    }
};

TEST_F(LevelUpTest, EachLevelOfTheProfileGetsItsDialogAndItsRewardCountsOnce) {
    RaiseProfile(3);
    for (int level = 2; level <= 4; ++level) {
        const int silver = Data::Config::Inst().GetRewardForProfileLevelUp(level).currencyReward.silver;
        EXPECT_THAT(
            ui.Texts("dialogs"),
            testing::IsSupersetOf({std::to_string(level), "+" + std::to_string(silver) + " silver"}));
        level == 3 ? PressBack() : ui.Tap("btnNext");
        ui.Wait(5);
    }
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
    EXPECT_EQ(UIReferenceResources::Instance()->Gold(), Data::Profile::Current().Gold().value());
    EXPECT_EQ(UIReferenceResources::Instance()->Silver(), Data::Profile::Current().Silver().value());
}

TEST_F(LevelUpTest, TheBackKeyReleasesTheQueueAndTheButtonLeadsToTheParameters) {
    RaiseCharacter(1);
    RaiseCharacter(101);
    EXPECT_TRUE(ui.IsShown("survivorInterface"));
    PressBack();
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
    Quit();
}

TEST_F(LevelUpTest, BothDialogsFitEveryScreen) {
    for (const auto language : {Engine::Localisation::English, Engine::Localisation::Russian}) {
        Engine::Localisation::language(language);
        RaiseProfile(1);
        ExpectGoodLayoutAtEveryAspect(ui, "profile-level-up");
        PressBack();
        RaiseCharacter(language == Engine::Localisation::English ? 1 : 101);
        ExpectGoodLayoutAtEveryAspect(ui, "level-up");
        PressBack();
    }
}

} // namespace
} // namespace GameCore::UI
