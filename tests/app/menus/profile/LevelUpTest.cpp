#include "app/ScreenFixture.h"
#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "app/menus/profile/UILevelUp_Character.h"
#include "app/menus/upgrades/UICharacterSelection_Parametr_Cell.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Widget.h"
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
        level == 3 ? Back() : ui.Tap("btnNext");
        ui.Wait(5);
    }
    EXPECT_TRUE(PopupManager::Instance()->IsEmpty());
    EXPECT_FALSE(ActionQueueController::Inst().HasActive());
    EXPECT_EQ(UIReferenceResources::Instance()->Gold(), gold());
    EXPECT_EQ(UIReferenceResources::Instance()->Silver(), silver());
}

TEST_F(LevelUpTest, BothDialogsPlayTheirOpeningBackwardsWithDeadButtons) {
    const auto expectSlowClosing = [this](const std::string& name, const std::string& button, double delay) {
        ui.Tap(name + "/" + button);
        ui.Wait(delay + 0.1);
        const auto dialog = ui.Find(name);
        EXPECT_LT(dialog->Get<Engine::Widget>()->alpha(), 1) << name;
        Engine::SoundJournal sounds;
        dialog->Find<Engine::Button>()->Click();
        EXPECT_THAT(sounds.Take(), testing::IsEmpty()) << name;
        ui.Wait(0.2);
        EXPECT_FALSE(dialog) << name;
    };
    RaiseProfile(1);
    expectSlowClosing("ProfileLevelUp", "btnNext", 0.45);
    ui.Wait(5);
    RaiseCharacter(1);
    expectSlowClosing("LevelUp", "btnClose", 0);
}

TEST_F(LevelUpTest, TheBackKeyReleasesTheQueueAndTheButtonLeadsToTheParameters) {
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

TEST_F(LevelUpTest, AnAttributesPulseCanBeReversed) {
    RaiseCharacter(1);
    const auto scale = [this] { return ui.Find("labelCurrentValue")->transform().localScale().x; };
    ui.Find("LevelUp")->Find<UICharacterSelection_Parametr_Cell>()->Reverse();
    ui.Wait(0.1);
    EXPECT_EQ(scale(), 1);
    ui.Wait(0.2);
    EXPECT_GT(scale(), 1.2f);
    ui.Wait(0.3);
    EXPECT_EQ(scale(), 1);
}

TEST_F(LevelUpTest, ACharactersPictureAndLevelGrowInOneAfterTheOther) {
    const auto object = Engine::Template::Parse(R"(
        <Widget name="Portrait" with="UILevelUp_Character">
          <with.TweenScale from="0"/>
          <Image name="sprCharacter" size="100"/>
          <Widget name="circleTS"><with.TweenScale from="0"/></Widget>
          <Widget name="Plate"><with.TweenScale from="0"/><Label name="labelLevelNum"/></Widget>
        </Widget>)")
                            .Instantiate(ui.Find("MainMenu"));
    const auto portrait = object->Get<UILevelUp_Character>();
    const auto size = [&](const char* path) { return ui.Find(path)->transform().localScale().x; };
    portrait->Init(1, 7);
    ui.Wait(0.5);
    EXPECT_GT(size("Portrait"), 0);
    EXPECT_EQ(size("Portrait/circleTS"), 0);
    ui.Wait(0.2);
    EXPECT_GT(size("Portrait/circleTS"), 0);
    EXPECT_EQ(size("Portrait/Plate"), 0);
    ui.Wait(1);
    EXPECT_EQ(size("Portrait/Plate"), 1);
    EXPECT_THAT(ui.Texts("Portrait"), testing::ElementsAre("7"));
    portrait->Hide();
    EXPECT_FALSE(ui.IsShown("Portrait"));
}

TEST_F(LevelUpTest, TheApplicationMayEndWhileDialogsWait) {
    RaiseProfile(2);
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
        player.user.set_level(Data::Profile::MaxLevel - 2);
        player.Character(101).set_level(Data::Profile::MaxLevel - 2);
    });
    DismissDialogs();
    ExpectGoodDialog(
        "ProfileLevelUp", [this] { RaiseProfile(1); }, "-rich");
    ExpectGoodDialog(
        "LevelUp", [this] { RaiseCharacter(101); }, "-rich");
}

} // namespace
} // namespace GameCore::UI
