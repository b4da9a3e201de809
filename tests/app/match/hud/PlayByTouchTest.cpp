/*
 * Plays two whole matches by tapping and walking, one as a survivor and one as the maniac, up to
 * the closing of the rewards window. StartMatch brings the game to the point where both sides may
 * act and notes the account's experience and silver. The tests then walk to an object, keep an
 * ability going with Work until the simulation reports the result, and end in
 * ExpectRewardsToEqualTheAccountsChange. That check subtracts the noted balances, so StartMatch
 * has to run before it.
 */
#include "app/common/flow/StateMachine.h"
#include "app/match/hud/HudFixture.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "messages/events.pb.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

using Data::Profile;

/// Plays from a fresh account as a finger does. The other players stand still.
class PlayByTouchTest : public HudFixture {
protected:
    void StartMatch(std::string_view roleButton) {
        Start();
        DismissDialogs();
        RigLobby();
        ui.Tap(roleButton);
        ui.Tap("btnStartGame");
        RigMatch();
        // The next wait calls maniac() on the level, so the level has to exist with its player
        // first.
        ui.WaitUntil([] { return LevelController::me() != nullptr; });
        ui.WaitUntil([this] { return maniac().startTimer.value() <= 0; }, 20);
        expBefore = Profile::Current().Exp().value();
        silverBefore = Profile::Current().Silver().value();
    }

    /// Taps the ability's button whenever the player is idle: an explosion, for one, interrupts a repair.
    void Work(std::string_view title, const Condition& isDone, double timeoutSeconds) {
        // Looks before it taps, so no tap falls once the goal is reached. The button is looked up
        // afresh on each poll, because it can come and go while the wait goes on.
        const auto work = [&] {
            if (isDone()) return true;
            if (!me().playerAbilities->CurrentAbility.value() && AbilityButton(title))
                ui.Tap(AbilityButton(title));
            return false;
        };
        ui.WaitUntil(work, timeoutSeconds);
    }

    void ExpectRewardsToEqualTheAccountsChange() {
        WaitForTeardown(30);
        ui.Wait(5);
        // A hidden counter has no text to parse and counts as zero.
        const auto shown = [this](std::string_view counter) {
            return ui.IsShown(counter) ? std::stoi(ui.Texts(counter).at(0)) : 0;
        };
        int exp = Profile::Current().Exp().value() - expBefore;
        int silver = Profile::Current().Silver().value() - silverBefore;
        // A new level takes its experience, and pays a reward of its own.
        const Data::Config& config = Data::Config::Inst();
        // Starts at 2 because the account is fresh and so began at level 1. If reaching level 2
        // took 100 experience and the account now holds 50 more than before, the match must have
        // shown 150. If that level also paid 30 silver and the account grew by 130, the match must
        // have shown 100.
        for (int reached = 2; reached <= Profile::Current().Level().value(); ++reached) {
            exp += config.LevelExperience.Get(reached - 1, {}).experience;
            silver -= config.GetRewardForProfileLevelUp(reached).currencyReward.silver;
        }
        EXPECT_EQ(shown("rewardTV"), exp);
        EXPECT_EQ(shown("rewardSilverTV"), silver);
        ui.Tap("Rewards/btnClose");
        ui.WaitUntil([this] { return !ui.IsShown("Rewards"); });
        EXPECT_EQ(StateMachine::State(), GameState::CharacterSelection);
    }

    int expBefore = 0, silverBefore = 0;
};

TEST_F(PlayByTouchTest, ASurvivorDrinksRepairsOpensAGateAndEscapes) {
    StartMatch("playSurvivorButton");
    maniac().startTimer.value(1e4f); // even one who stands still hits whoever passes

    // This refers to the live count, while the next line copies its value from before the tap.
    const auto& drinks = me().playerItems->items().at(1)->count();
    const int carried = drinks.value();
    ui.Tap("Slot1/button");
    ui.WaitUntil([&] { return drinks.value() == carried - 1; });

    Data::Generator& generator = Nearest(level().generators());
    Walk(generator.GetAnchor(me()));
    Work(
        "Repair", [&] { return generator.repaired.value(); }, 180);
    PowerOn(); // the team's share

    Data::Gate& gate = Nearest(level().gates());
    Walk(gate.GetAnchor(me()));
    Work(
        "Open", [&] { return gate.opened->value(); }, 60);
    // A gate counts as opened before it has swung aside, and until then it still blocks the
    // survivor.
    ui.Wait(4);
    Walk(gate.exit()->GetPosition(), [] { return me().isEscaped->value(); });
    ExpectRewardsToEqualTheAccountsChange();
    EXPECT_TRUE(LevelController::gameResult().win());
    // Without this, a match that pays nothing would pass, since zero shown equals zero gained.
    EXPECT_GT(Profile::Current().Silver().value(), silverBefore);
}

TEST_F(PlayByTouchTest, TheManiacBreaksDoorsAndHitsStunsAndCagesEverybody) {
    StartMatch("playManiacButton");
    const auto breakDoor = [this] {
        const Data::Door& door = Nearest(level().doors());
        Work(
            "Break down", [&] { return door.destructed->value(); }, 30);
    };
    // Picks the nearest door again on each call, so it also notices doors met on the way to a
    // survivor.
    const auto isAtDoor = [this] {
        const Data::Door& door = Nearest(level().doors());
        return !door.destructed->value() && me().Distance(door.GetPosition()) < 1.5f &&
            AbilityButton("Break down");
    };
    const Data::Door& first = Nearest(level().doors());
    Walk(first.GetPosition(), isAtDoor);
    breakDoor();

    for (Data::PlayerObject* survivor : level().survivors()) {
        const auto isClose = [&] { return me().Distance(survivor->GetPosition()) < 1.5f; };
        // A walk ends either within reach of the survivor or at a standing door. In the second
        // case the door is broken and the walk begins again toward the survivor's current
        // position.
        while (!isClose()) {
            Walk(survivor->GetPosition(), [&] { return isClose() || isAtDoor(); });
            if (isAtDoor()) breakDoor();
        }
        // There is no tap here: the blow starts by itself once the maniac is close.
        ui.WaitUntil([&] { return survivor->stunned.value(); }, 30);
        EXPECT_TRUE(survivor->EverWasInjured);
        Work(
            "Cage", [&] { return survivor->isLocked->value(); }, 30);
    }
    ExpectRewardsToEqualTheAccountsChange();
    EXPECT_TRUE(LevelController::gameResult().win());
}

} // namespace
} // namespace GameCore::UI
