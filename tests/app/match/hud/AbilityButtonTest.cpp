/*
 * Plays matches through the HUD and checks the ability buttons: when they appear, what a tap on
 * them starts, refuses or interrupts, and what the messages and the status bar say. The tests
 * bring players and objects into reach, tap as a user would, and then compare the title shown for
 * the ability in use with the simulation's own progress values. Positions, progress and stuns are
 * set directly to skip long play, and the waits give the HUD time to follow. Two tests choose
 * touch control before EnterMatch, so that the match begins with it.
 */
#include "app/common/flow/SettingsController.h"
#include "app/match/hud/HudFixture.h"
#include "engine/scene/Input.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Gate.h"

namespace GameCore::UI {
namespace {

class AbilityButtonTest : public HudFixture {
protected:
    // Null while the player uses no ability.
    static Common::Game::Abilities::BaseAbility* current() {
        return me().playerAbilities->CurrentAbility.value();
    }
    /// The text of the ability in use, if its button shows that.
    std::vector<std::string> InUse() const {
        return ui.IsShown("followers/title") ? ui.Texts("followers/title") : std::vector<std::string>{};
    }
    /// With a second finger, while the first one steers.
    void TapDuringAWalk(std::string_view title) {
        Engine::Input& input = Engine::Input::Current();
        const Engine::Vector2 stick = ui.Reach(ui.Find("joystick"));
        input.Press(0, stick);
        ui.Frame();
        input.Move(0, stick + Engine::Vector2{100, 0});
        ui.Wait(0.2);

        // The place is looked up only after 0.2 seconds of walking, since the button may have
        // moved on the screen by then.
        const Engine::Vector2 button = ui.Reach(AbilityButton(title));
        input.Press(1, button);
        ui.Frame();
        input.Release(1, button);
        // The first finger keeps steering for half a second, so the response to the tap falls
        // within the walk.
        ui.Wait(0.5);
        input.Release(0, stick);
        ui.Frame();
    }
};

TEST_F(AbilityButtonTest, RepairsAGeneratorShowsTheRemainingWorkAndLeavesWhenDone) {
    EnterMatch();
    Data::Generator& generator = GoToGenerator(me());
    const auto button = AbilityButton("Repair");
    ASSERT_TRUE(button);

    ui.Tap(button);
    ui.WaitUntil([&] { return generator.repairProgress.value() > 0.1f; }, 30);
    // The border shows what is left to do: with a little over 0.1 repaired, about 0.9 remains
    // filled.
    EXPECT_NEAR(button->FindNamed("border")->Get<Engine::Image>()->fillAmount, 0.9f, 0.05f);

    Engine::SoundJournal sounds;
    // A second tap on the button in use is refused with a sound, and the repair goes on.
    ui.Tap(button);
    EXPECT_THAT(sounds.Take(), Contains("menu_blocked"));

    // Skips the long wait but leaves the last hundredth to the running repair, so that the normal
    // end of the work is tested.
    generator.repairProgress.value(0.99f);
    ui.WaitUntil([&] { return generator.repairProgress.value() >= 1; });
    ui.Wait(0.3);
    // The button stays for a moment after the work is done: still there at 0.3 seconds, gone at
    // 1.3.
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
    // The tap only explains the refusal; no ability may have started.
    EXPECT_EQ(me().playerAbilities->CurrentAbility.value(), nullptr);

    PowerOn();
    ui.Wait(0.5);
    EXPECT_FALSE(button->Get<Engine::Image>()->isGrey);
}

TEST_F(AbilityButtonTest, ATapBesideTheButtonInUseDoesNotWalkThePlayerAway) {
    StartForMatches();
    SettingsController::controlType(ControlType::Touch);
    EnterMatch();
    Data::Generator& generator = GoToGenerator(me());
    const auto tapBeside = [this] {
        // The offset of 150 is in units of the interface and has to be scaled, since the input
        // works in pixels.
        const Engine::Vector2 point = ui.Reach(AbilityButton("Repair")) +
            Engine::Vector2{0, -150} * Engine::UIRoot::Current()->pixelsPerUnit();
        Engine::Input::Current().Press(0, point);
        ui.Wait(0.1);
        Engine::Input::Current().Release(0, point);
        ui.Wait(1);
    };
    ui.Tap(AbilityButton("Repair"));
    ui.Wait(1);
    const Tools::Point place = me().GetPosition();
    tapBeside();
    EXPECT_EQ(me().GetPosition(), place);
    EXPECT_GT(generator.repairProgress.value(), 0);

    // The counter-check: with no ability in use the same tap moves the player, so the first one
    // really did land where taps make him walk.
    me().playerAbilities->TryCancelCurrentAbility(true);
    tapBeside();
    EXPECT_NE(me().GetPosition(), place);
}

TEST_F(AbilityButtonTest, ASurvivorTurnsFromAGeneratorToAMateAndBack) {
    StartForMatches();
    SettingsController::controlType(ControlType::Touch);
    EnterMatch();
    Data::Generator& generator = GoToGenerator(me());
    Wound(mate());
    // Near enough for both buttons to be offered at once, so the player can turn from one to the
    // other without cancelling first.
    PlaceNear(mate(), me().GetPosition() + Tools::Point(1, -1));
    ui.Tap(AbilityButton("Repair"));
    ui.Wait(0.5);
    EXPECT_THAT(InUse(), ElementsAre("Repair"));

    ui.Tap(AbilityButton("Heal"));
    ui.Wait(1);
    EXPECT_THAT(InUse(), ElementsAre("Heal"));
    EXPECT_GT(mate().healProgress.value(), 0);

    // Read after the turn to the mate, so the comparison below shows that the repair goes on from
    // where it stopped.
    const float repaired = generator.repairProgress.value();
    ui.Tap(AbilityButton("Repair"));
    ui.Wait(1);
    EXPECT_THAT(InUse(), ElementsAre("Repair"));
    EXPECT_GT(generator.repairProgress.value(), repaired);
}

TEST_F(AbilityButtonTest, ASecondTapFollowsAMateWhoHasMovedOn) {
    EnterMatch();
    const Tools::Point place = me().GetPosition();
    Wound(mate());
    PlaceNear(mate(), place + Tools::Point(4, 0));
    ui.Wait(1);
    ui.Tap(AbilityButton("Heal"));
    ui.Wait(0.2);
    // The mate leaves 0.2 seconds after the tap, while the player is still on the way to the old
    // place. Nothing is in use after two seconds, and it takes the second tap to follow.
    PlaceNear(mate(), place + Tools::Point(4, -4));
    ui.Wait(2);
    EXPECT_THAT(InUse(), IsEmpty());

    ui.Tap(AbilityButton("Heal"));
    ui.Wait(2);
    EXPECT_THAT(InUse(), ElementsAre("Heal"));
}

TEST_F(AbilityButtonTest, ATapDuringAWalkSpendsNothingAndSaysWhy) {
    EnterWith({FirstAid}, 3);
    Wound(me());
    ui.WaitUntil([this] { return bool(AbilityButton("Patch up")); });
    // Compared after the refused tap, to show that it did not use up a kit.
    const int kits = me().playerItems->items().front()->count().value();
    TapDuringAWalk("Patch up");
    EXPECT_THAT(ui.Texts("messageLine"), ElementsAre("Stand still to do that"));
    EXPECT_EQ(me().playerItems->items().front()->count().value(), kits);

    ui.Tap(AbilityButton("Patch up"));
    ui.Wait(0.5);
    EXPECT_THAT(InUse(), ElementsAre("Patch up"));
}

TEST_F(AbilityButtonTest, TheManiacCagesDuringAWalkOnlyWhomHeCanReach) {
    EnterMatch({.role = Data::Role::Maniac});
    Stun(mate());
    PlaceNear(mate(), me().GetPosition() + Tools::Point(4, 0));
    ui.WaitUntil([this] { return bool(AbilityButton("Cage")); });
    TapDuringAWalk("Cage");
    EXPECT_THAT(ui.Texts("messageLine"), ElementsAre("Stand still to do that"));
    EXPECT_FALSE(current());

    // Brings the mate to where the maniac is now, as he has walked on in the meantime. Within
    // reach, the same tap works even during the walk.
    PlaceNear(mate(), me().GetPosition());
    TapDuringAWalk("Cage");
    EXPECT_THAT(InUse(), ElementsAre("Cage"));
}

TEST_F(AbilityButtonTest, TheManiacTurnsFromSabotageToAStunnedSurvivorWhoseButtonLiesOnTop) {
    EnterMatch({.role = Data::Role::Maniac});
    Data::Generator& generator = GoToGenerator(me());
    // Gives the maniac some repair work to undo, so that "Sabotage" is offered.
    generator.repairProgress.value(0.9f);
    ui.WaitUntil([this] { return bool(AbilityButton("Sabotage")); });
    Stun(mate());
    // On the generator itself, so that the two buttons lie over each other and the tap has to
    // reach "Cage".
    PlaceNear(mate(), generator.GetPosition());
    ui.WaitUntil([this] { return bool(AbilityButton("Cage")); });

    ui.Tap(AbilityButton("Sabotage"));
    ui.Wait(0.3);
    EXPECT_THAT(InUse(), ElementsAre("Sabotage"));
    ui.Tap(AbilityButton("Cage"));
    // WaitUntil reports a timeout by throwing, which this turns into an ordinary failure.
    EXPECT_NO_THROW(ui.WaitUntil([this] { return mate().isLocked->value(); }));
}

TEST_F(AbilityButtonTest, ATapDuringTheCooldownSaysSoAndLeavesTheRunningActionAlone) {
    EnterMatch({.role = Data::Role::Maniac});
    GoToGenerator(me()).repairProgress.value(0.9f);
    ui.WaitUntil([this] { return bool(AbilityButton("Sabotage")); });
    ui.Tap(AbilityButton("Sabotage"));
    ui.Wait(0.1);
    // The cancelled sabotage leaves a cooldown behind, and the next tap falls into it.
    me().playerAbilities->TryCancelCurrentAbility(true);
    ui.Tap(AbilityButton("Sabotage"));
    ui.Wait(0.5);
    EXPECT_THAT(ui.Texts("messageLine"), ElementsAre("You can't do that yet"));
    EXPECT_FALSE(current());

    // About a second and a half after the refused tap the cooldown is over, and the ability starts
    // without another wait.
    ui.Wait(1);
    ui.Tap(AbilityButton("Sabotage"));
    EXPECT_TRUE(current());
}

TEST_F(AbilityButtonTest, PatchUpIsShownOnlyWhileATapHeals) {
    EnterWith({FirstAid}, 3);
    Wound(me());
    ui.WaitUntil([this] { return bool(AbilityButton("Patch up")); });
    ui.Tap(AbilityButton("Patch up"));
    // During the healing without a break, then for the rest of the kit's effect.
    ui.WaitUntil([this] {
        // Checked inside the condition, so on every poll and not just once the healing has got far
        // enough.
        EXPECT_TRUE(AbilityButton("Patch up"));
        return me().healProgress.value() > 0.2f;
    });
    me().playerAbilities->TryCancelCurrentAbility(true);
    // The healing is cancelled but the kit still has effect, so a tap would heal and the button
    // has to stay.
    EXPECT_TRUE(AbilityButton("Patch up"));

    const auto& kit = *me().playerItems->items().front();
    // Once the effect has run out, the button is hidden for as long as the kit cools down, and it
    // returns just when the cooldown reads 0.
    ui.WaitUntil([this] { return !AbilityButton("Patch up"); }, 40);
    EXPECT_GT(kit.GetCooldown().value(), 0);
    ui.WaitUntil([this] { return bool(AbilityButton("Patch up")); }, 80);
    EXPECT_EQ(kit.GetCooldown().value(), 0);
    ui.Tap(AbilityButton("Patch up"));
    ui.Wait(0.5);
    EXPECT_THAT(InUse(), ElementsAre("Patch up"));
}

TEST_F(AbilityButtonTest, TheStatusBarShowsARescueAndAHealing) {
    using namespace Common::Game::Abilities;
    EnterMatch();
    LockUp(me());
    // Being locked up is no progress in itself, so the bar stays hidden until somebody starts a
    // rescue.
    EXPECT_FALSE(ui.IsShown("followers/bar"));

    Data::Cage& cage = *me().LockedInCage.value();
    PlaceNear(mate(), cage.GetAnchor(mate()));
    // The mate gets his order through his movement, as only the local player has buttons to tap.
    mate().playerMovement->Input(*mate().playerAbilities->GetAbility<Free>(), cage);
    ui.WaitUntil([&] { return cage.freeProgress.value() > 0.3f; }, 20);
    EXPECT_THAT(ui.Texts("followers/bar"), ElementsAre("Being freed"));
    // Compared for equality: the bar shows the simulation's value as it is, without smoothing.
    EXPECT_EQ(The<Engine::ProgressBar>("followers/bar/progress")->value(), cage.freeProgress.value());

    ui.WaitUntil([] { return me().isActive->value(); }, 30);
    PlaceNear(me(), mate().GetPosition());
    // The bar of the rescue has to be gone first, or the wait below could take it for that of the
    // healing.
    ui.Wait(2);
    EXPECT_FALSE(ui.IsShown("followers/bar"));
    mate().playerMovement->Input(*mate().playerAbilities->GetAbility<Heal>(), me());
    ui.WaitFor("followers/bar");
    EXPECT_THAT(ui.Texts("followers/bar"), ElementsAre("Being healed"));
}

} // namespace

} // namespace GameCore::UI
