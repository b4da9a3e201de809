/*
 * Covers abilities that work for a while on a target: repairing, opening gates, healing and
 * freeing. Most tests put the player beside the target, start a use and run the clock, then
 * compare progress, state and history. Other checks read the target status, which tells whether a
 * use is possible and how its button appears. Several tests change the world during a use and
 * expect it to end, because its conditions go on being checked after the start.
 */
#include "simulation/gameplay/abilities/AbilityScenario.h"
#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Gate.h"

namespace GameCore::Common::Game::Abilities {
namespace {

class ProgressAbilitiesTest : public AbilityScenario {
protected:
    // An exploding generator would disturb the repairs, so the chance is zero before a match
    // begins.
    ProgressAbilitiesTest() { SetProperty(CharacterPropertyEnum::explosion_chance, 0); }

    void BeginRepairing() {
        // RepairingIsInterrupted calls this once for each case, so events of the previous case are
        // dropped first.
        history.clear();
        Begin(Role::Survivor);
        StandAt(me(), generator());
        Use<Repair>(generator());
        match->Run(1);
    }

    // The mate stands 1 away, close enough to be healed without a walk.
    void BeginBesideMate() {
        Begin(Role::Survivor);
        match->Place(me(), Clearing);
        match->Place(mate(), Clearing + Point(1, 0));
    }
};

TEST_F(ProgressAbilitiesTest, RepairingLastsUntilTheGeneratorIsDone) {
    BeginRepairing();
    EXPECT_GT(generator().repairProgress.value(), 0);
    EXPECT_EQ(me().activity.value(), PlayerActivity::Repair);
    // The point is set for as long as the repair lasts and must be empty again at the end.
    EXPECT_EQ(abilities().CurrentAbilityTargetPoint.value(), generator().GetPosition());
    EXPECT_TRUE(StatusOf<Repair>(generator()).StatusObjectHasToShowText()->value());

    // Skips most of the work, so the remaining hundredth finishes the repair in a short run.
    generator().repairProgress.value(0.99f);
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(history, (Names{"Repair started", "Repair done"}));
    EXPECT_EQ(generator().actors().Count(), 0U);
    EXPECT_EQ(me().activity.value(), PlayerActivity::Idle);
    EXPECT_TRUE(abilities().CurrentAbilityTargetPoint.value().empty());
    EXPECT_FALSE(StatusOf<Repair>(generator()).StatusObjectHasToBeShown()->value());
}

TEST_F(ProgressAbilitiesTest, RepairingIsInterrupted) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"joystick", [this] { abilities().TryCancelCurrentAbilityFromJoystick(); }},
        {"cancel request", [this] { abilities().TryCancelCurrentAbility(false); }},
        {"out of range", [this] { match->Place(me(), Clearing); }},
        {"stun", [this] { match->Stun(me()); }},
        {"missile under way", [this] { me().expectingBeStunned.value(true); }},
        {"set stopped", [this] { abilities().Stop(); }},
        {"power on",
         [this] {
             // Power comes on when the other generators are repaired. The one in use is left out,
             // so that its repair ends by the power and not by its own completion.
             for (Generator* other : match->level().generators()) {
                 if (other != &generator()) other->ForceRepair();
             }
         }},
    };
    for (const auto& [name, interrupt] : cases) {
        SCOPED_TRACE(name);
        BeginRepairing();
        ASSERT_EQ(current(), My<Repair>());
        interrupt();
        // Some causes are noticed at the next update and not at once, so the check waits a little.
        match->Run(0.2f);
        EXPECT_FALSE(current());
        EXPECT_EQ(generator().actors().Count(), 0U);
    }
}

TEST_F(ProgressAbilitiesTest, TheRangeOfRepairingIsMeasuredToTheOutlineFromNearby) {
    Begin(Role::Survivor);
    IAbilityTargetStatus& status = StatusOf<Repair>(generator());
    // Moves the player along the x axis alone, so the distance to the centre equals x.
    const auto standOff = [&](float x) { match->Place(me(), generator().GetPosition() + Point(x, 0)); };
    // The distance from the generator's centre to its edge in the direction of the player, taken
    // from the shape itself so that the test holds for another size.
    const float halfWidth = generator().Distance(
        generator().Rect()->GetNearestEdgePoint(generator().GetPosition() + Point(2, 0)));

    // Near the generator the distance runs to the outline, 2.9 less the half width. At 5 it runs
    // to the centre and is exactly 5.
    standOff(2.9f);
    EXPECT_NEAR(status.DistanceToTarget()->value(), 2.9f - halfWidth, 1e-4f);
    standOff(5);
    EXPECT_FLOAT_EQ(status.DistanceToTarget()->value(), 5);
    // At 5 the player may walk up and repair but can't yet start, and at 5.1 even the walk is no
    // longer offered.
    EXPECT_TRUE(status.CanGetCloserAndTrigger()->value());
    EXPECT_FALSE(status.CanTrigger()->value());
    standOff(5.1f);
    EXPECT_FALSE(status.CanGetCloserAndTrigger()->value());
}

TEST_F(ProgressAbilitiesTest, AGateNeedsPowerAndAnnouncesEveryUse) {
    Begin(Role::Survivor);
    Gate& gate = *match->level().gates().front();
    const auto& notices = Record(gate.openStartStream);
    StandAt(me(), gate);
    EXPECT_FALSE(Can<OpenGate>(gate));
    // Without power the button is visible but has no colour, so the player can see the gate but
    // can't use it yet.
    EXPECT_TRUE(StatusOf<OpenGate>(gate).StatusObjectHasToBeShown()->value());
    EXPECT_FALSE(StatusOf<OpenGate>(gate).StatusObjectHasToBeColored()->value());

    match->PowerOn();
    Use<OpenGate>(gate);
    Use<OpenGate>(gate); // the same use goes on
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_TRUE(gate.opened->value());
    EXPECT_EQ(history, (Names{"OpenGate started", "OpenGate done"}));
    // Two requests for the same gate count as one use and give one notice.
    EXPECT_EQ(notices.size(), 1U);

    gate.openProgress.value(0); // stands for a second gate
    Use<OpenGate>(gate);
    EXPECT_EQ(notices.size(), 2U);
}

TEST_F(ProgressAbilitiesTest, AWoundedMateIsHealed) {
    BeginBesideMate();
    EXPECT_FALSE(Can<Heal>(mate()));
    // Heal is for others: with oneself as the target there is no status at all, which is more than
    // a refusal.
    EXPECT_FALSE(My<Heal>()->GetAbilityTargetStatus(&me()));

    match->Wound(mate());
    Use<Heal>(mate());
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(mate().state.value(), PlayerState::Normal);
    EXPECT_EQ(history, (Names{"Heal started", "Heal done"}));
}

TEST_F(ProgressAbilitiesTest, HealingStopsWhenTheMateStartsToWork) {
    Begin(Role::Survivor);
    StandAt(me(), generator());
    StandAt(mate(), generator());
    match->Wound(mate());
    Use<Heal>(mate());

    // The mate's own ability is triggered directly, since Use acts for the player under test.
    Of<Repair>(mate())->Trigger(&generator());
    match->Run(0.2f);
    EXPECT_EQ(history, (Names{"Heal started", "Heal cancelled"}));
}

TEST_F(ProgressAbilitiesTest, TurningToAnotherMateStopsHealingTheFirst) {
    BeginBesideMate();
    PlayerObject& other = match->survivor(2);
    match->Place(other, Clearing + Point(0, 1));
    match->Wound(mate());
    match->Wound(other);

    Use<Heal>(mate());
    // No time passes between the two requests, so the first mate gets no progress and its value
    // must stay exactly 0.
    Use<Heal>(other);
    match->Run(2);
    EXPECT_EQ(mate().healProgress.value(), 0);
    EXPECT_GT(other.healProgress.value(), 0);
}

TEST_F(ProgressAbilitiesTest, HealingOneselfNeedsAKit) {
    Begin(Role::Survivor);
    match->Wound(me());
    EXPECT_FALSE(Can<HealSelf>(me()));

    Give(setup.survivors.front(), "FirstAid");
    // A kit in the setup takes effect in the next match, so a new one begins. The kit alone isn't
    // enough, as the player has no wound yet.
    Begin(Role::Survivor);
    EXPECT_FALSE(Can<HealSelf>(me()));
    match->Wound(me());
    Use<HealSelf>(me());
    // Long enough to use the kit and then finish healing. The history shows these as two
    // abilities, one after the other.
    match->Run(30);
    EXPECT_EQ(me().state.value(), PlayerState::Normal);
    EXPECT_FALSE(firstItem());
    EXPECT_EQ(
        history,
        (Names{
            "UseHealItemAbility started", "UseHealItemAbility done", "HealSelf started", "HealSelf done"}));
}

TEST_F(ProgressAbilitiesTest, HealingOneselfGivesWayToAMate) {
    Give(setup.survivors.front(), "FirstAid");
    BeginBesideMate();
    match->Wound(me());
    Use<HealSelf>(me());
    match->Run(1);
    ASSERT_EQ(current(), My<HealSelf>());

    abilities().TryCancelCurrentAbilityFromJoystick();
    // Still possible after giving up, so the refusal below can be put down to the mate alone.
    ASSERT_TRUE(Can<HealSelf>(me()));
    // The mate begins to heal this player, who may then no longer do it alone.
    Of<Heal>(mate())->Trigger(&me());
    EXPECT_FALSE(Can<HealSelf>(me()));
}

TEST_F(ProgressAbilitiesTest, ASkillHealsInTheCage) {
    Data::PlayerData& medic = setup.survivors.front();
    // This character and these levels give the player the skill, and they have to be set before
    // Begin.
    medic.characterId = 2;
    medic.level = 20;
    medic.skillLevel = 6;
    Give(medic, "FirstAid");
    Begin(Role::Survivor);
    match->Wound(me());
    // The wound alone isn't enough: outside a cage the skill is refused.
    EXPECT_FALSE(Can<HealSelfLocked>(me()));

    match->LockUp(me());
    Use<HealSelfLocked>(me());
    ASSERT_EQ(current(), My<HealSelfLocked>());
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(me().healProgress.value(), 1);
    EXPECT_FALSE(Can<HealSelfLocked>(me()));
    // The kit is still there, so this way of healing doesn't spend it.
    EXPECT_TRUE(firstItem());
}

TEST_F(ProgressAbilitiesTest, ACagedMateIsFreed) {
    Begin(Role::Survivor);
    match->LockUp(mate());
    // Taken before the rescue, because LockedInCage is empty afterwards and the last check still
    // needs the cage.
    Cage& cage = *mate().LockedInCage.value();
    StandAt(me(), cage);

    Use<Free>(cage);
    abilities().TryCancelCurrentAbilityFromJoystick(); // a rescue isn't given up so easily
    ASSERT_TRUE(RunUntilIdle());
    EXPECT_EQ(history, (Names{"Free started", "Free done"}));
    EXPECT_FALSE(mate().LockedInCage.value());
    EXPECT_FALSE(Can<Free>(cage));
}

} // namespace
} // namespace GameCore::Common::Game::Abilities
