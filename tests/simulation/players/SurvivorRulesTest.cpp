/*
 * Checks the rules that a match applies to its survivors over time: screams, heals, deaths in a
 * cage and footsteps. Screaming builds a setup in which chance plays no part, and ScreamsWithin
 * collects what the first survivor screams during a run. The other tests put survivors into a
 * condition through the match and read the resulting states, counts and streams.
 */
#include "simulation/players/SurvivorRules.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Data::CharacterPropertyEnum;
using Data::PlayerObject;
using Data::ScreamType;
using Tools::Point;
using namespace Common::Game::Effects;

MatchSetup Screaming(int skillLevel) {
    using enum CharacterPropertyEnum;
    MatchSetup setup =
        WithSkills(Data::Role::Survivor, {CustomSkillTypes::BraveHeart, CustomSkillTypes::Resistance});
    // With chances of 1, a missing scream can only be due to a rule and not to luck.
    setup.tuning.properties = {{scream_fear_chance, 1}, {scream_pain_chance, 1}};
    setup.survivors.resize(2);
    setup.survivors[0].skillLevel = skillLevel;
    setup.survivors[1].skillLevel = 2; // never screams
    return setup;
}

std::vector<Data::Scream> ScreamsWithin(TestMatch& match, float seconds) {
    std::vector<Data::Scream> screams;
    // Local, so each call listens anew and collects only the screams of its own run.
    ConnectionCollector connections;
    const auto note = [&](const Data::Scream& scream) { screams.push_back(scream); };
    match.survivor().screamStream.Listen(note).AddTo(connections);
    match.Run(seconds);
    return screams;
}

TEST(SurvivorRules, AScreamAfterTheFirstTenSecondsShowsOnTheManiacsMap) {
    TestMatch match(Screaming(0));
    // The match clock may have moved before the test starts, so its time is subtracted to stop at
    // 9.9. The next run of 1.2 seconds then passes the ten.
    EXPECT_TRUE(ScreamsWithin(match, 9.9f - match.level().timer.time.value()).empty());

    // The match's own listener comes first, and must leave the scream whole for this one.
    const std::vector<Data::Scream> screams = ScreamsWithin(match, 1.2f);
    ASSERT_FALSE(screams.empty());
    EXPECT_EQ(screams[0].player, &match.survivor());

    ASSERT_EQ(match.maniac().notifications.size(), 1u);
    const Data::MinimapNotification& marker = *match.maniac().notifications[0];
    EXPECT_EQ(marker.tag, "Map_message_fear");
    EXPECT_EQ(marker.position->value(), match.survivor().GetPosition());
    EXPECT_EQ(marker.info, match.survivor().playerData()->characterId);
}

TEST(SurvivorRules, ScreamsDependOnConditionAndSkills) {
    // Fear needs a survivor who is neither stunned nor locked up; pain also needs a wound. Skill
    // level 1 silences fear, and level 2 silences pain as well.
    const struct {
        int skillLevel;
        void (TestMatch::*harm)(PlayerObject&);
        bool fear, pain;
    } cases[] = {
        {0, nullptr, true, false},
        {0, &TestMatch::Wound, true, true},
        {1, &TestMatch::Wound, false, true},
        {2, &TestMatch::Wound, false, false},
        {0, &TestMatch::Stun, false, false},
        {0, &TestMatch::LockUp, false, false},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        TestMatch match(Screaming(c.skillLevel));
        // The first ten seconds of a match are silent, so time has to pass before the two seconds
        // of listening can hold any scream.
        match.Run(5);
        // A null harm leaves the survivor unhurt.
        if (c.harm) (match.*c.harm)(match.survivor());
        const std::vector<Data::Scream> screams = ScreamsWithin(match, 2);
        EXPECT_EQ(std::ranges::count(screams, ScreamType::Fear, &Data::Scream::type) > 0, c.fear);
        EXPECT_EQ(std::ranges::count(screams, ScreamType::Pain, &Data::Scream::type) > 0, c.pain);
    }
}

TEST(SurvivorRules, AHealThatThePatientCompletesCountsOnlyForItsHelper) {
    using enum CharacterPropertyEnum;
    // Makes healing oneself so strong that the patient completes within a second what the helper
    // has only begun.
    TestMatch match({.tuning = {.properties = {{heal_self, 1000}}}});
    PlayerObject& patient = match.survivor(0);
    PlayerObject& helper = match.survivor(1);
    match.Wound(patient);
    patient.AddActor(helper, heal);
    match.Run(1);
    EXPECT_GT(patient.healProgress.value(), 0);

    patient.AddActor(patient, heal_self);
    match.Run(1);
    EXPECT_EQ(patient.state.value(), Data::PlayerState::Normal);
    EXPECT_TRUE(patient.EverWasInjured);
    // The helper is credited though the patient finished the heal, and the patient gets nothing
    // for healing itself.
    EXPECT_EQ((*helper.playerStats)[Common::Game::Stats::PlayerStat::SurvivorHeal].count, 1);
    EXPECT_EQ((*patient.playerStats)[Common::Game::Stats::PlayerStat::SurvivorHeal].count, 0);
}

TEST(SurvivorRules, APrisonerDiesAfterItsDeathTime) {
    TestMatch match;
    PlayerObject& prisoner = match.survivor(1);
    match.LockUp(prisoner);
    // Stops one second before the death time; the next 1.1 seconds go just past it.
    match.Run(prisoner.GetProperty(CharacterPropertyEnum::death_time)->value() - 1);
    EXPECT_TRUE(prisoner.isLocked->value());
    match.Run(1.1f);
    EXPECT_TRUE(prisoner.isDead->value());
}

TEST(SurvivorRules, AllPrisonersDieOnceNobodyIsLeftToFreeThem) {
    TestMatch match;
    for (const int survivor : {0, 1, 2}) match.LockUp(match.survivor(survivor));
    // One survivor is still free and could help, so nobody dies yet.
    EXPECT_EQ(match.level().deadSurvivors()->value(), 0);
    match.LockUp(match.survivor(3));
    // A single tick is enough: once the last survivor is locked up, the prisoners no longer wait
    // for their death time.
    match.Tick();
    EXPECT_EQ(match.level().deadSurvivors()->value(), 4);
}

TEST(SurvivorRules, LeavesAFootstepForEachUnitExceptInARushOrInvisible) {
    TestMatch match;
    PlayerObject& walker = match.survivor();
    const auto walk = [&](float x) { walker.playerMovement->Teleport(walker.GetPosition() + Point(x, 0)); };
    std::vector<float> lifetimes;
    ConnectionCollector connections;
    walker.SpawnStepStream.Listen([&](Point, float time) { lifetimes.push_back(time); }).AddTo(connections);

    // The first 0.6 is too short, 0.6 + 0.5 = 1.1 leaves a step, and the last 0.6 is again less
    // than a unit from it.
    for (const float x : {0.6f, 0.5f, 0.6f}) walk(x);
    ASSERT_EQ(lifetimes.size(), 1u);

    match.Wound(walker);
    walk(3);
    // A fresh wound suppresses footsteps for a while, even over three units.
    EXPECT_EQ(lifetimes.size(), 1u);
    match.Run(6);
    // A tenth of a unit is enough, because the three units walked without a trace still count
    // towards the next step.
    walk(0.1f);
    ASSERT_EQ(lifetimes.size(), 2u);
    EXPECT_GT(lifetimes[1], lifetimes[0]); // the wounded leave longer traces

    for (const auto effect :
         std::vector<std::type_index>{typeid(EnergyDrinkEffect), typeid(InvisibilityEffect)}) {
        lifetimes.clear();
        // The effect lasts one second. The walk right after it falls inside that time, and the one
        // after 1.5 seconds falls outside.
        walker.playerEffects->StartEffect(effect, 1);
        walk(3);
        EXPECT_EQ(lifetimes.size(), 0u) << effect.name();
        match.Run(1.5f);
        walk(0.1f);
        EXPECT_EQ(lifetimes.size(), 1u) << effect.name();
    }
}

} // namespace
} // namespace GameCore::Testing
