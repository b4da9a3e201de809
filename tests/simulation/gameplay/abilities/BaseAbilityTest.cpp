/*
 * Checks how the base class ends a use, depending on which copy of a player runs it, and how it
 * reports the ability in use. A minimal ability collects its signals in one string, which is
 * compared before and after the end is forced. The network fixture supplies the copies; the last
 * test needs only a single match.
 */
#include "simulation/gameplay/abilities/BaseAbility.h"

#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/network/NetworkScenario.h"

namespace GameCore::Common::Game::Abilities {
namespace {

struct Plan {
    bool repeats = false, completes = false;
};

/// Has the base's routines, and notes how a use goes on.
class PlainAbility final : public BaseAbility {
public:
    PlainAbility(PlayerObject& player, Plan plan) : BaseAbility({.name = {}}), planned(plan) {
        // Activated in the body, when the plan is set and the overrides of this class are in
        // effect; during the base constructor neither would be.
        Activate(player, player.playerAbilities->UpdateGraph);
        doneStream.Listen([this] { outcome += "done"; }).AddTo(connections);
        processEnded.Listen([this] { outcome += "ended"; }).AddTo(connections);
        repeatableEndedPath.Listen([this] { outcome += "asks again"; }).AddTo(connections);
    }

    // Shorter than the 0.5 s that the test runs after triggering, so the cooldown has passed when
    // the outcome is read.
    float cooldown() const override { return 0.2f; }
    bool repeatable() const override { return planned.repeats; }
    bool doneOnProcessEnded() const override { return planned.completes; }

    std::string outcome;

private:
    const Plan planned;
};

// The base is constructed first, so the network match exists when these references are bound.
class PlainAbilityOnACopy : public Testing::NetworkScenario {
protected:
    PlayerObject& hostedCopy = net.survivor.hosted;
    PlayerObject& ownCopy = net.survivor.me();
    PlayerObject& remoteCopy = net.maniac.CopyOf(hosted);
};

TEST_F(PlainAbilityOnACopy, EndsItsUseAsThatCopyMay) {
    // The hosted copy finishes every use by itself. The player's own copy waits when the use
    // completes, and asks again when it repeats; the remote copy waits only for a repeating one.
    // Signals are appended, so "asks againdone" is a request followed by the forced end.
    const struct {
        PlayerObject& player;
        Plan plan;
        std::string outcome, afterTheServersEnd;
    } cases[] = {
        {hostedCopy, {}, "ended", "ended"},
        {hostedCopy, {.repeats = true}, "ended", "ended"},
        {hostedCopy, {.completes = true}, "done", "done"},
        {ownCopy, {.completes = true}, "", "done"},
        {ownCopy, {.repeats = true}, "asks again", "asks againdone"},
        {remoteCopy, {}, "ended", "ended"},
        {remoteCopy, {.repeats = true}, "", "done"},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.player.ToString() + " expects \"" + row.outcome + '"');
        PlainAbility ability(row.player, row.plan);
        ability.Trigger(&row.player);
        net.Run(0.5f);
        EXPECT_EQ(ability.outcome, row.outcome);
        // Forced only where a further signal is expected; the other rows have already finished.
        if (row.outcome != row.afterTheServersEnd) ability.ForceDone();
        EXPECT_EQ(ability.outcome, row.afterTheServersEnd);
        ability.Dispose();
    }
}

TEST_F(PlainAbilityOnACopy, SeesTheOthersHalfARoundTripLateUnlessItDecides) {
    // The hosted copy adds both numbers in full: 101 + 40 = 141. The player's own copy halves the
    // first as an integer: 50 + 40 = 90.
    EXPECT_EQ(RepairOf(hostedCopy).PastTimeFunc(101, 40), 141U);
    EXPECT_EQ(RepairOf(ownCopy).PastTimeFunc(101, 40), 90U);
}

using BaseAbilityTest = AbilityScenario;

TEST_F(BaseAbilityTest, KnowsTheStatusOfTheAbilityInUse) {
    Begin(Role::Survivor);
    // Asked of Heal although Repair is used below: the status belongs to whichever ability is in
    // use, not to the one asked.
    const auto active = My<Heal>()->ActiveTargetStatus();
    EXPECT_EQ(active->value(), nullptr);
    StandAt(me(), generator());
    Use<Repair>(generator());
    EXPECT_EQ(active->value(), &StatusOf<Repair>(generator()));
    My<Repair>()->Cancel(false);
    EXPECT_EQ(active->value(), nullptr);
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
