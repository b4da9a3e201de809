// The rules of a match, as a player meets them.

#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/Teleport.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/match/Scenario.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/MinimapNotification.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game {
namespace {

using namespace Testing;
using Data::Role;
using enum Stats::PlayerStat;

// Progress that one survivor without help adds in a second, about 0.0146, so a whole generator
// takes 70 / 1.02, or about 68.6 s.
constexpr float RepairPerSecond = 1.02f / 70;

TEST(MatchRules, EachRoleWaitsForItsOwnCountdown) {
    TestMatch match({.skipCountdown = false});
    match.Tick(2.8f);
    match.Tick(0.3f);
    match.Tick(1);
    // 4.1 s have passed in total. The survivor's timer is left slightly below zero instead of
    // being clamped, while the maniac still has 0.9 s to wait.
    EXPECT_NEAR(match.survivor().startTimer.value(), -0.1, 1e-4);
    EXPECT_NEAR(match.maniac().startTimer.value(), 0.9, 1e-4);
}

TEST(MatchRules, ASecondRepairerAddsThreeQuartersAndBothAreCredited) {
    TestMatch match;
    Generator& generator = *match.level().generators().front();
    // The first second lets the workers get started. Progress is then set back to 0, so that the
    // second one measures a full second of steady work.
    const auto progressInOneSecond = [&] {
        match.Run(1);
        generator.repairProgress.value(0);
        match.Run(1);
        return generator.repairProgress.value();
    };
    WorkOn<Abilities::Repair>(match, match.me(), generator);
    EXPECT_NEAR(progressInOneSecond(), RepairPerSecond, 1e-4);
    WorkOn<Abilities::Repair>(match, match.survivor(1), generator);
    // The first repairer counts 1 and the second 0.75, so together they add about 0.0255 a second.
    EXPECT_NEAR(progressInOneSecond(), 1.75f * RepairPerSecond, 1e-4);

    // The missing 0.01 is less than the two add in a second, so the generator is finished within
    // the next Run.
    generator.repairProgress.value(0.99f);
    match.Run(1);
    EXPECT_EQ(match.level().generatorsLeft()->value(), 4);
    EXPECT_EQ(StatOf(match.me(), SurvivorRepair).count, 1);
    EXPECT_EQ(StatOf(match.survivor(1), SurvivorRepair).count, 1);
    EXPECT_EQ(match.me().activity.value(), Data::PlayerActivity::Idle);
}

TEST(MatchRules, ExplosionsAndScreamsShowOnlyOnTheManiacsMap) {
    TestMatch match;
    Generator& generator = *match.level().generators().back();
    generator.Explode(false);
    generator.Explode(true);
    // The position travels in the message: the marker appears at (1, 2), wherever the screaming
    // player stands.
    match.me().screamStream.Send({&match.me(), Data::ScreamType::Pain, {1, 2}});

    std::vector<std::pair<std::string, Point>> shown;
    for (const auto& marker : match.maniac().notifications)
        shown.emplace_back(marker->tag, marker->position->value());
    // Two explosions and one scream leave two markers, because the two Explode calls yield a
    // single one.
    EXPECT_THAT(
        shown,
        testing::ElementsAre(
            testing::Pair("Map_message_explosion", generator.GetPosition()),
            testing::Pair("Map_message_pain", Point(1, 2))));
    EXPECT_EQ(match.survivor(1).notifications.begin(), match.survivor(1).notifications.end());
}

TEST(MatchRules, ADoorOpensForASurvivorButTheManiacHasToBreakIt) {
    TestMatch match({.local = Role::Maniac});
    Door& door = *match.level().doors().front();
    const Point spawn = match.survivor().GetPosition(), inFront = door.GetPosition() + Point(0, 0.8f);
    match.Place(match.survivor(), inFront);
    EXPECT_TRUE(door.opened->value());
    // The survivor has to leave first, since its presence would keep the door open and hide how
    // the door treats the maniac.
    match.Place(match.survivor(), spawn);
    match.Place(match.maniac(), inFront);
    EXPECT_FALSE(door.opened->value());

    WorkOn<Abilities::BreakDoor>(match, match.maniac(), door);
    EXPECT_TRUE(match.RunUntil([&] { return door.destructed->value(); }, 15));
    match.Run(1);
    EXPECT_EQ(StatOf(match.maniac(), ManiacDoor).count, 1);
}

TEST(MatchRules, TheGateNeedsPowerAndOnlyAnOpenOneLetsASurvivorEscape) {
    TestMatch match;
    Gate& gate = *match.level().gates().front();
    // Standing on the exit of a closed gate must not count as an escape.
    match.Place(match.survivor(1), gate.exit()->GetPosition());
    EXPECT_FALSE(match.survivor(1).isEscaped->value());
    WorkOn<Abilities::OpenGate>(match, match.me(), gate);
    match.Run(1);
    EXPECT_EQ(gate.openProgress.value(), 0);

    match.PowerOn();
    // The work is ordered anew, now that there is power; the attempt before it made no progress at
    // all.
    WorkOn<Abilities::OpenGate>(match, match.me(), gate);
    match.Run(19);
    // The exit turns active between 19 s and 20.5 s after the order, and not earlier while the
    // gate is still being opened.
    EXPECT_FALSE(gate.exit()->active);
    match.Run(1.5f);
    EXPECT_TRUE(gate.exit()->active);

    match.Place(match.me(), gate.exit()->GetPosition());
    EXPECT_TRUE(match.me().isEscaped->value());
    EXPECT_FALSE(match.me().playerData()->active);
}

TEST(MatchRules, BotsCanPlanThroughAGateOnceItHasSwungOpen) {
    TestMatch match({.botsOn = true});
    Gate& gate = *match.level().gates().front();
    const Engine::GridGraph& graph = match.level().pathfinding->astar()->graph();
    // Returns a copy of the node, so it has to be called again after each Run to see the current
    // state.
    const auto passage = [&] { return graph.nodes()[graph.layout().NodeAt(gate.GetPosition().ToScene())]; };
    // Full progress starts the gate swinging. The graph keeps the cell closed at 2.7 s and has it
    // open at 2.9 s, so bots don't plan a way through a gate that is still moving.
    gate.openProgress.value(1);
    match.Run(2.7f);
    EXPECT_EQ(passage().state, Engine::NodeState::Closed);
    match.Run(0.2f);
    EXPECT_EQ(passage().state, Engine::NodeState::Open);
    // The tag tells this passage from ordinary open ground.
    EXPECT_EQ(passage().tag, 3);
}

TEST(MatchRules, AWoundGivesARushAndLastsUntilATeamMateHealsIt) {
    TestMatch match;
    PlayerObject& patient = match.survivor(1);
    const float usualSpeed = patient.speed.value();
    match.Wound(patient);
    EXPECT_GT(patient.speed.value(), usualSpeed);
    // By now the rush is over and the wound alone acts on the speed, which falls below the usual
    // value instead of returning to it.
    match.Run(5.5f);
    EXPECT_LT(patient.speed.value(), usualSpeed);

    WorkOn<Abilities::Heal>(match, match.me(), patient);
    EXPECT_TRUE(match.RunUntil([&] { return patient.CheckState(PlayerState::Normal); }, 14));
    EXPECT_EQ(StatOf(match.me(), SurvivorHeal).count, 1);
    match.Wound(patient);
    // A new wound starts from zero and doesn't inherit the progress of the last healing.
    EXPECT_EQ(patient.healProgress.value(), 0);
}

TEST(MatchRules, ASecondWoundStunsAndTheSurvivorGetsUpWoundedOnceLeftAlone) {
    TestMatch match;
    // A hit without damage must leave no trace: if it counted, the first real wound below would
    // already stun.
    match.maniac().hitStream.Send({.target = &match.me(), .instant = true, .damage = false});
    match.Wound(match.me());
    EXPECT_EQ(match.me().state.value(), PlayerState::Wounded);
    match.Wound(match.me());
    EXPECT_EQ(match.me().state.value(), PlayerState::Stunned);
    ASSERT_TRUE(match.RunUntil([&] { return !match.me().stunned.value(); }, 30));
    // Getting up takes away the stun but not the wound, so the survivor isn't back to Normal.
    EXPECT_EQ(match.me().state.value(), PlayerState::Wounded);
}

TEST(MatchRules, AStunEndsASurvivorsWorkRushAndInvisibility) {
    TestMatch match;
    Effects::PlayerEffects& effects = *match.me().playerEffects;
    Generator& generator = *match.level().generators().front();
    // The wound is what starts the adrenaline rush. Only half a second is run afterwards, because
    // the rush fades by itself within a few seconds.
    match.Wound(match.me());
    WorkOn<Abilities::Repair>(match, match.me(), generator);
    match.Run(0.5f);
    effects.StartEffect<Effects::InvisibilityEffect>(10);
    // These two checks make sure that there is something to end; without them the test could pass
    // although the stun did nothing.
    ASSERT_EQ(generator.actors().Count(), 1u);
    ASSERT_TRUE(effects.HasEffect<Effects::AdrenalineEffect>());

    match.Stun(match.me());

    EXPECT_EQ(generator.actors().Count(), 0u);
    EXPECT_FALSE(effects.HasEffect<Effects::AdrenalineEffect>());
    EXPECT_FALSE(effects.HasEffect<Effects::InvisibilityEffect>());
}

TEST(MatchRules, APrisonerWhoHealsItselfIsBusyAndLeavesTheCageUnhurt) {
    TestMatch match(WithSkills(Role::Survivor, {{CustomSkillTypes::SelfHealing, 1}}));
    Abilities::PlayerAbilities& abilities = *match.me().playerAbilities;
    match.LockUp(match.me());
    Cage& cage = *match.me().LockedInCage.value();
    match.Run(0.5f);

    // The prisoner is both the user and the target of the ability.
    abilities.StartMovingToUsePosition(abilities.GetAbility<Abilities::HealSelfLocked>(), &match.me());
    match.Run(1);
    EXPECT_TRUE(cage.LockedPlayerBusy.value());
    ASSERT_TRUE(match.RunUntil([&] { return !cage.LockedPlayerBusy.value(); }, 40));
    // Healing ends the work but not the imprisonment.
    EXPECT_TRUE(match.me().isLocked->value());

    // Full progress frees the prisoner at once. One who hasn't healed comes out Wounded, as the
    // next test shows, so Normal here is due to the healing in the cage.
    cage.freeProgress.value(1);
    EXPECT_EQ(match.me().state.value(), PlayerState::Normal);
}

TEST(MatchRules, TheManiacFellsAndCagesASurvivorAndATeamMateFreesIt) {
    TestMatch match({.local = Role::Maniac});
    PlayerObject& victim = match.survivor();
    // No hit is sent by the test: put next to its victim, the maniac has to strike it down by
    // itself within 15 s.
    match.Place(victim, match.maniac().GetPosition() + Point(1, 0));
    ASSERT_TRUE(match.RunUntil([&] { return victim.stunned.value(); }, 15));
    match.Run(3);
    WorkOn<Abilities::Teleport>(match, match.maniac(), victim);
    ASSERT_TRUE(match.RunUntil([&] { return victim.isLocked->value(); }, 10));

    Cage& cage = *victim.LockedInCage.value();
    EXPECT_EQ(victim.GetPosition(), cage.GetPosition());
    WorkOn<Abilities::Free>(match, match.survivor(1), cage);
    ASSERT_TRUE(match.RunUntil([&] { return !victim.isLocked->value(); }, 8));
    EXPECT_EQ(victim.state.value(), PlayerState::Wounded);
    // A freed player watches itself again.
    EXPECT_EQ(victim.inspectingPlayer.value(), &victim);
    EXPECT_EQ(StatOf(match.maniac(), ManiacCatch).count, 1);
    EXPECT_EQ(StatOf(match.survivor(1), SurvivorFree).count, 1);
}

// The first caging costs nothing and the second adds 0.3333 to the death progress. The 0.6667 that
// remain run out between 53 s and 53.5 s, which fits a full span of about 80 s: 0.6667 * 80 =
// 53.3.
TEST(MatchRules, EveryCagingButTheFirstCostsAThirdOfTheTimeLeftToLive) {
    TestMatch match;
    PlayerObject& victim = match.me();
    match.LockUp(victim);
    EXPECT_EQ(victim.deathProgress.value(), 0);
    // Frees the victim by completing the progress, so that it can be caged a second time.
    victim.LockedInCage.value()->freeProgress.value(1);
    match.LockUp(victim);
    EXPECT_FLOAT_EQ(victim.deathProgress.value(), 0.3333f);

    match.Tick(53);
    EXPECT_FALSE(victim.isDead->value());
    match.Tick(0.5f);
    EXPECT_TRUE(victim.isDead->value());
}

TEST(MatchRules, TheLastFreeSurvivorWorksTwiceAsFastAndAllDieOnceItIsCagedToo) {
    TestMatch match;
    const auto repair = match.me().GetProperty(CharacterPropertyEnum::repair);
    const float usual = repair->value();
    for (const std::size_t index : {1, 2, 3}) {
        // Checked before each caging, so the usual speed is confirmed with none, one and two team
        // mates locked up. The doubling has to come with the third.
        EXPECT_FLOAT_EQ(repair->value(), usual);
        match.LockUp(match.survivor(index));
    }
    EXPECT_FLOAT_EQ(repair->value(), 2 * usual);

    // Caging the last one locks the cages at once, but the deaths are counted on the next tick,
    // hence the Tick before the final check.
    match.LockUp(match.me());
    EXPECT_TRUE(
        std::ranges::all_of(match.level().cages(), [](const Cage* cage) { return cage->locked.value(); }));
    match.Tick();
    EXPECT_EQ(match.level().deadSurvivors()->value(), 4);
}

TEST(MatchRules, FearGrowsAsTheManiacComesNearAndEndsWithAStun) {
    TestMatch match;
    match.Place(match.maniac(), match.me().GetPosition() + Point(10, 0));
    EXPECT_FLOAT_EQ(match.me().fear.value(), 0.8f);
    // The maniac stays where it is, 10 units away, so the fall from 0.8 to 0 comes from the stun
    // and not from the distance.
    match.Stun(match.me());
    EXPECT_EQ(match.me().fear.value(), 0);
}

TEST(MatchRules, TheManiacGainsSpeedOnASurvivorsFootsteps) {
    TestMatch match;
    const float usual = match.maniac().speed.value();
    const Point trail(23, 19);
    match.Place(match.me(), trail);
    // The survivor is moved 15 units on before the maniac arrives, so the maniac finds the
    // footsteps but not the survivor who made them.
    match.Place(match.me(), trail + Point(15, 0));
    match.Place(match.maniac(), trail);
    match.Run(2);
    EXPECT_GT(match.maniac().speed.value(), usual);
}

} // namespace
} // namespace GameCore::Common::Game
