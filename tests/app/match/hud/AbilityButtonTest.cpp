#include "app/match/hud/HudFixture.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/input/TouchArea.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Gate.h"

namespace GameCore::UI {
namespace {

using AbilityButtonTest = HudFixture;

TEST_F(AbilityButtonTest, RepairsAGeneratorShowsTheRemainingWorkAndLeavesWhenDone) {
    EnterMatch();
    Data::Generator& generator = GoToGenerator(me());
    const auto button = AbilityButton("Repair");
    ASSERT_TRUE(button);
    EXPECT_EQ(button->Get<Engine::TouchArea>()->size->x, 140);

    ui.Tap(button);
    ui.WaitUntil([&] { return generator.repairProgress.value() > 0.1f; }, 30);
    EXPECT_EQ(button->Get<Engine::TouchArea>()->size->x, 420);
    EXPECT_NEAR(button->FindNamed("border")->Get<Engine::Image>()->fillAmount, 0.9f, 0.05f);

    Engine::SoundJournal sounds;
    ui.Tap(button);
    EXPECT_THAT(sounds.Take(), Contains("menu_blocked"));

    generator.repairProgress.value(0.99f);
    ui.WaitUntil([&] { return generator.repairProgress.value() >= 1; });
    ui.Wait(0.3);
    EXPECT_TRUE(button->activeInTree());
    ui.Wait(1);
    EXPECT_FALSE(button->activeInTree());
}

TEST_F(AbilityButtonTest, AGateWithoutPowerIsGreyAndSaysWhy) {
    EnterMatch();
    PlaceNear(me(), level().gates().front()->GetAnchor(me()));
    ui.Wait(1.5);
    const auto button = AbilityButton("Open");
    ASSERT_TRUE(button);
    EXPECT_TRUE(button->Get<Engine::Image>()->isGrey);
    ui.Tap(button);
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts(), Contains("Repair the generators first"));
    EXPECT_EQ(me().playerAbilities->CurrentAbility.value(), nullptr);

    PowerOn();
    ui.Wait(0.5);
    EXPECT_FALSE(button->Get<Engine::Image>()->isGrey);
}

TEST_F(AbilityButtonTest, TheManiacCagesAStunnedSurvivor) {
    EnterMatch({.role = Data::Role::Maniac});
    Stun(mate());
    PlaceNear(mate(), me().GetPosition() + Tools::Point(1, 0));
    ui.WaitUntil([this] { return bool(AbilityButton("Cage")); });
    ui.Tap(AbilityButton("Cage"));
    EXPECT_NO_THROW(ui.WaitUntil([this] { return mate().isLocked->value(); }));
}

TEST_F(AbilityButtonTest, TheStatusBarShowsARescueAndAHealing) {
    using namespace Common::Game::Abilities;
    EnterMatch();
    LockUp(me());
    EXPECT_FALSE(ui.IsShown("followers/bar"));

    Data::Cage& cage = *me().LockedInCage.value();
    PlaceNear(mate(), cage.GetAnchor(mate()));
    mate().playerMovement->Input(*mate().playerAbilities->GetAbility<Free>(), cage);
    ui.WaitUntil([&] { return cage.freeProgress.value() > 0.3f; }, 20);
    EXPECT_THAT(ui.Texts("followers/bar"), ElementsAre("Being freed"));
    EXPECT_EQ(The<Engine::ProgressBar>("followers/bar/progress")->value(), cage.freeProgress.value());

    ui.WaitUntil([] { return me().isActive->value(); }, 30);
    PlaceNear(me(), mate().GetPosition());
    ui.Wait(2);
    EXPECT_FALSE(ui.IsShown("followers/bar"));
    mate().playerMovement->Input(*mate().playerAbilities->GetAbility<Heal>(), me());
    ui.WaitFor("followers/bar");
    EXPECT_THAT(ui.Texts("followers/bar"), ElementsAre("Being healed"));
}

} // namespace

} // namespace GameCore::UI
