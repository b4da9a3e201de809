/*
 * Exercises the maniac's attacks on objects: generators, doors and gates. Breaking a generator
 * goes in cycles, each taking some repair progress, and it repeats without new orders until
 * nothing is left or something stops it. BeginAtGenerator sets the progress before the maniac
 * steps up, so that the generator can already be broken on arrival. Doors have an anchor to strike
 * from, and their state is checked again both on arrival and when the blow lands. Successful
 * sabotage is also counted in the maniac's statistics.
 */
#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/BreakGate.h"
#include "simulation/gameplay/abilities/hits/BreakGenerator.h"
#include "simulation/gameplay/abilities/hits/DestroyGenerator.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Gate.h"
#include "simulation/properties/PlayerStat.h"

namespace GameCore::Common::Game::Abilities {
namespace {

class SabotageTest : public AbilityScenario {
protected:
    Door& door() const { return *match->level().doors().at(0); }
    Gate& gate() const { return *match->level().gates().at(0); }

    void BeginAtGenerator(float repairProgress) {
        Begin(Role::Maniac);
        generator().repairProgress.value(repairProgress);
        StandAt(me(), generator());
    }
};

TEST_F(SabotageTest, AGeneratorLosesProgressWithEachCycleUntilItExplodes) {
    SetProperty(CharacterPropertyEnum::break_generator, 2); // a fifth of the cost
    BeginAtGenerator(0.5f);
    const auto& explosions = Record(generator().explodeStream);

    Use<BreakGenerator>(generator());
    // Each run of 1.4 covers one cycle, which takes 0.2: from 0.5 to 0.3 and then to 0.1.
    match->Run(1.4f);
    EXPECT_FLOAT_EQ(generator().repairProgress.value(), 0.3f);
    match->Run(1.4f);
    EXPECT_NEAR(generator().repairProgress.value(), 0.1f, 1e-5f);
    // The sabotage shows the reverse of the repair, so 0.1 repaired reads as 0.9 broken.
    EXPECT_NEAR(My<BreakGenerator>()->GetProgressCell(&generator())->value(), 0.9f, 1e-5f);

    ASSERT_TRUE(RunUntilIdle());
    // The last cycle finds only 0.1 left and stops at zero, not below it.
    EXPECT_EQ(generator().repairProgress.value(), 0);
    EXPECT_EQ(explosions, std::vector{false});
    EXPECT_EQ(CountOf(PlayerStat::ManiacGenerator), 1);
    EXPECT_EQ(history, (Names{"BreakGenerator started", "BreakGenerator done", "BreakGenerator ended"}));
}

TEST_F(SabotageTest, OnlyAGeneratorUnderRepairCanBeBroken) {
    BeginAtGenerator(0);
    EXPECT_FALSE(Can<BreakGenerator>(generator()));
    generator().repairProgress.value(0.5f);
    EXPECT_TRUE(Can<BreakGenerator>(generator()));
    generator().ForceRepair();
    EXPECT_FALSE(Can<BreakGenerator>(generator()));
    EXPECT_FALSE(Can<DestroyGenerator>(generator())); // without the skill

    // A different generator from the one just repaired, so that the refusal after PowerOn comes
    // from the power and not from its own state.
    Generator& spare = *match->level().generators().back();
    spare.repairProgress.value(0.5f);
    StandAt(me(), spare);
    EXPECT_TRUE(Can<BreakGenerator>(spare));
    match->PowerOn();
    EXPECT_FALSE(Can<BreakGenerator>(spare));
}

TEST_F(SabotageTest, ASilencedManiacCanNeitherStartNorSeeTheButton) {
    BeginAtGenerator(0.5f);
    // Held by reference and read again later, so it has to follow the effect without a new status
    // being asked for.
    const auto& isShown = StatusOf<BreakGenerator>(generator()).StatusObjectHasToBeShown();
    EXPECT_TRUE(isShown->value());

    me().playerEffects->StartEffect<Effects::HolyWaterEffect>(5);
    // The effect lasts 5, so the maniac is silenced at 3 and free again at 6.
    match->Run(3);
    EXPECT_FALSE(Can<BreakGenerator>(generator()));
    EXPECT_FALSE(isShown->value());

    match->Run(3);
    EXPECT_TRUE(Can<BreakGenerator>(generator()));
}

TEST_F(SabotageTest, TheJoystickStopsTheCycles) {
    BeginAtGenerator(0.9f);
    Use<BreakGenerator>(generator());
    match->Run(1);
    const float left = generator().repairProgress.value();

    abilities().TryCancelCurrentAbilityFromJoystick();
    // Stopping the movement as the joystick does mustn't bring the sabotage back to life.
    me().playerMovement->StopMovement(StopReason::UsedJoystick);
    EXPECT_FALSE(current());
    // Longer than two cycles of 1.4, so a sabotage still running would have taken more progress.
    match->Run(3);
    EXPECT_EQ(generator().repairProgress.value(), left);
}

TEST_F(SabotageTest, AUseWhoseTargetIsLostBetweenCyclesIsCancelledInTheEnd) {
    BeginAtGenerator(0.9f);
    Use<BreakGenerator>(generator());
    match->Run(1);
    // The generator is now repaired and can't be broken, so the next cycle has no target and the
    // use is left waiting.
    generator().ForceRepair();

    // This brings the total since the start to AUTO_CANCEL_TIME, with the use still current. One
    // more and it has been cancelled, without having been done.
    match->Run(BaseAbility::AUTO_CANCEL_TIME - 1);
    EXPECT_EQ(current(), My<BreakGenerator>());
    match->Run(1);
    EXPECT_EQ(history, (Names{"BreakGenerator started", "BreakGenerator cancelled"}));
    EXPECT_TRUE(generator().repaired.value());
}

TEST_F(SabotageTest, ALongSabotageOutlastsTheAutoCancel) {
    // A low value takes little in each cycle, so clearing 0.9 needs many of them. Progress of
    // exactly 0 at the end shows that the timeout didn't cut the sabotage short.
    SetProperty(CharacterPropertyEnum::break_generator, 0.4f);
    BeginAtGenerator(0.9f);
    Use<BreakGenerator>(generator());
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(generator().repairProgress.value(), 0);
}

TEST_F(SabotageTest, TheSkillDestroysARepairedGenerator) {
    // The levels grant the skill, without which OnlyAGeneratorUnderRepairCanBeBroken finds the
    // ability refused. They have to be set before the match begins.
    setup.maniac.level = 20;
    setup.maniac.skillLevel = 8;
    BeginAtGenerator(1);
    const auto& explosions = Record(generator().explodeStream);

    Use<DestroyGenerator>(generator());
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_FALSE(generator().repaired.value());
    EXPECT_EQ(generator().repairProgress.value(), 0);
    EXPECT_EQ(generator().destroyProgress.value(), 0);
    EXPECT_EQ(explosions, std::vector{false});
    EXPECT_EQ(CountOf(PlayerStat::ManiacBreakGenerator), 1);
    EXPECT_EQ(history.at(1), "DestroyGenerator done");
}

TEST_F(SabotageTest, ADoorIsBrokenFromItsAnchor) {
    Begin(Role::Maniac);
    // Half a unit beside the anchor is close enough to ask for the use but not to strike, so it
    // begins with a walk.
    match->Place(me(), door().GetAnchor(me()) + Point(0.5f, 0));
    ASSERT_TRUE(Can<BreakDoor>(door()));
    Use<BreakDoor>(door());
    EXPECT_EQ(abilities().CurrentAbilityState.value(), AbilityStates::MovingToUsePosition);

    StandAt(me(), door());
    EXPECT_EQ(abilities().CurrentAbilityState.value(), AbilityStates::Using);
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_TRUE(door().destructed->value());
    EXPECT_EQ(CountOf(PlayerStat::ManiacDoor), 1);
    EXPECT_FALSE(Can<BreakDoor>(door()));
}

TEST_F(SabotageTest, ADoorThatOpensDuringTheSwingIsMissed) {
    Begin(Role::Maniac);
    StandAt(me(), door());
    Use<BreakDoor>(door());
    // The survivor arrives at the door after the swing has begun and opens it, so the blow finds
    // nothing to hit.
    StandAt(mate(), door());

    // Waits for the end of BreakDoor and not for an idle maniac, who may go straight on to attack
    // the survivor beside the door.
    ASSERT_TRUE(match->RunUntil([this] { return current() != My<BreakDoor>(); }, 1));
    EXPECT_EQ(My<BreakDoor>()->hit().value(), HitResultTypes::MissRange);
    EXPECT_EQ(door().hp.value(), 1);
}

TEST_F(SabotageTest, ReachingTheAnchorOfAnOpenDoorDropsTheUse) {
    Begin(Role::Maniac);
    match->Place(me(), door().GetAnchor(me()) + Point(0, 2));
    Use<BreakDoor>(door());
    // The door opens while the maniac is still walking, so the use was allowed when asked for but
    // isn't on arrival.
    door().opener.value(mate().instanceId);
    // Writing the position directly puts the maniac on the anchor at once, and the use must be
    // dropped in that same step with no event in the history.
    me().position.value(door().GetAnchor(me()));
    EXPECT_FALSE(current());
    EXPECT_TRUE(history.empty());
}

TEST_F(SabotageTest, AGateIsPushedBackUnlessItIsOpen) {
    Begin(Role::Maniac);
    StandAt(me(), gate());
    gate().openProgress.value(0.3f);
    Use<BreakGate>(gate());
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(gate().openProgress.value(), 0);
    EXPECT_EQ(CountOf(PlayerStat::ManiacGate), 1);

    // Lets the maniac recover from the blow first, so that the answers below depend on the gate
    // alone.
    match->Run(2);
    // At 0.9 the gate can still be pushed back, and at 1 it counts as open and is out of reach of
    // sabotage.
    gate().openProgress.value(0.9f);
    EXPECT_TRUE(Can<BreakGate>(gate()));
    gate().openProgress.value(1);
    EXPECT_FALSE(Can<BreakGate>(gate()));
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
