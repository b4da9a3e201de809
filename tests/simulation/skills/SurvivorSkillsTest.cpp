#include "simulation/skills/SurvivorSkills.h"

#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/match/Scenario.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Skills {
namespace {

using namespace Properties;
using namespace Testing;
using Property = CharacterPropertyEnum;
using Skill = CustomSkillTypes;

MatchSetup SurvivorWith(std::vector<SkillStep> steps) {
    return WithSkills(Data::Role::Survivor, std::move(steps));
}

template <class Flag>
void ExpectFlagFrom(Skill skill) {
    const TestMatch match(SurvivorWith({skill}));
    EXPECT_TRUE(match.me().playerProperties->GetPropertyAny<Flag>()->value()) << static_cast<int>(skill);
    EXPECT_FALSE(match.survivor(1).playerProperties->GetPropertyAny<Flag>()->value());
}

TEST(SurvivorSkills, EachFlagSkillRaisesItsFlagOnItsCarrier) {
    ExpectFlagFrom<INoFearScreamProperty>(Skill::BraveHeart);
    ExpectFlagFrom<INoPainScreamProperty>(Skill::Resistance);
    ExpectFlagFrom<INoGeneratorExplosionProperty>(Skill::Grounding);
    ExpectFlagFrom<INoCriticalProperty>(Skill::Athlete);
    ExpectFlagFrom<IAllowProperty<IHealSelfLockedAction>>(Skill::SelfHealing);
}

TEST(SurvivorSkills, StealthHidesFootstepsFromTheStartUntilTheCarrierIsWounded) {
    TestMatch match(SurvivorWith({Skill::Stealth}));
    EXPECT_EQ(match.me().stepTime.value(), 0);
    EXPECT_GT(match.survivor(1).stepTime.value(), 0);
    match.Wound(match.me());
    EXPECT_GT(match.me().stepTime.value(), 0);
    match.me().healProgress.value(1);
    EXPECT_EQ(match.me().stepTime.value(), 0);
}

TEST(SurvivorSkills, BandageHidesFootstepsOnlyWhileWounded) {
    TestMatch match(SurvivorWith({Skill::Bandage}));
    EXPECT_GT(match.me().stepTime.value(), 0);
    match.Wound(match.me());
    EXPECT_EQ(match.me().stepTime.value(), 0);
}

TEST(SurvivorSkills, SomeOnlyChangeValues) {
    const TestMatch match(
        SurvivorWith({Skill::Compassion, Skill::PerfectRescuer, {Skill::UsefulBusiness, 25}}));
    const PlayerObject& me = match.me();
    EXPECT_TRUE(me.CanSeeMinimapEvent(Data::MinimapEvent::ScreamPain)->value());
    EXPECT_FALSE(me.CanSeeMinimapEvent(Data::MinimapEvent::ScreamFear)->value());
    EXPECT_GT(me.GetProperty(Property::free)->value(), 99999);
    EXPECT_FLOAT_EQ(me.GetProperty(Property::exp_bonus_heal)->value(), 1.25f);
    EXPECT_FLOAT_EQ(me.GetProperty(Property::exp_bonus_repair)->value(), 1.25f);
    EXPECT_FLOAT_EQ(me.GetProperty(Property::exp_bonus_free)->value(), 1);
}

TEST(SurvivorSkills, PerfectRescuerFreesAtOnceForTheExperienceOfOneRescue) {
    TestMatch match(SurvivorWith({Skill::PerfectRescuer}));
    match.LockUp(match.survivor(1));
    Data::Cage& cage = *match.survivor(1).LockedInCage.value();
    WorkOn<Abilities::Free>(match, match.me(), cage);
    ASSERT_TRUE(match.RunUntil([&] { return !cage.locked.value(); }, 1));
    EXPECT_EQ(StatOf(match.me(), Stats::PlayerStat::SurvivorFree).count, 1);
    EXPECT_FLOAT_EQ(StatOf(match.me(), Stats::PlayerStat::SurvivorFree).exp, 100);
}

TEST(SurvivorSkills, AmbulanceSpeedsUpWhileAnybodyIsWounded) {
    TestMatch match(SurvivorWith({{Skill::Ambulance, 10}}));
    const float usual = match.me().speed.value();
    match.Wound(match.survivor(2));
    EXPECT_FLOAT_EQ(match.me().speed.value(), usual * 1.1f);
    match.survivor(2).healProgress.value(1);
    EXPECT_FLOAT_EQ(match.me().speed.value(), usual);
}

TEST(SurvivorSkills, InvisibleProtectionReachesAsFarAsItsLatestStepWhileTheCarrierIsInvisible) {
    TestMatch match(SurvivorWith({{Skill::InvisibleProtection, 5, 1}, {Skill::InvisibleProtection, 3, 2}}));
    PlayerObject& mate = match.survivor(1);
    const auto& protectors =
        mate.playerEffects->GetEffect<Effects::InvisibilityProtectionEffect>()->EffectorCount;
    match.Place(mate, match.me().GetPosition() + Point(3, 0));
    EXPECT_EQ(protectors.value(), 0);

    match.me().playerEffects->StartEffect<Effects::InvisibilityEffect>(Effects::Endless);
    EXPECT_EQ(protectors.value(), 1);
    EXPECT_TRUE(match.RunUntil([&] { return mate.playerProperties->invisibility()->value(); }, 3));

    match.Place(mate, match.me().GetPosition() + Point(3.5f, 0));
    EXPECT_EQ(protectors.value(), 0);
}

TEST(SurvivorSkills, AuraOfWisdomRaisesNearTeamMatesWhileTheCarrierStands) {
    TestMatch match(SurvivorWith({{Skill::AuraOfWisdom, 3}}));
    PlayerObject& mate = match.survivor(1);
    const auto repair = mate.GetProperty(Property::repair);
    const float usual = match.me().GetProperty(Property::repair)->value();

    match.Place(mate, match.me().GetPosition() + Point(6.5f, 0));
    EXPECT_FLOAT_EQ(repair->value(), usual);
    match.Place(mate, match.me().GetPosition() + Point(6, 0));
    EXPECT_FLOAT_EQ(repair->value(), usual + 3 * 0.03f);
    match.Stun(match.me());
    EXPECT_FLOAT_EQ(repair->value(), usual);
}

TEST(SurvivorSkills, LightFaceSlowsTheManiacWithinSight) {
    TestMatch match(SurvivorWith({{Skill::LightFace, -8}}));
    const float usual = match.maniac().speed.value();
    match.Place(match.maniac(), match.me().GetPosition() + Point(8, 0));
    EXPECT_FLOAT_EQ(match.maniac().speed.value(), usual * 0.92f);
    match.Place(match.maniac(), match.me().GetPosition() + Point(8.5f, 0));
    EXPECT_FLOAT_EQ(match.maniac().speed.value(), usual);
}

TEST(SurvivorSkills, WhatTwoCarriersCauseDoesNotAddUpAndLastsUntilBothHaveLeft) {
    MatchSetup setup = SurvivorWith({{Skill::LightFace, -8}, {Skill::AuraOfWisdom, 3}});
    setup.survivors[1].skillLevel = setup.survivors[0].skillLevel;
    TestMatch match(setup);
    const auto repair = match.survivor(2).GetProperty(Property::repair);
    const Point here(31, 15), away(3, 35);
    match.Place(match.maniac(), here);
    match.Place(match.survivor(2), here);
    const float usual = repair->value();

    struct Move {
        std::size_t carrier;
        Point to;
        bool isReached;
    };
    for (const auto& [carrier, to, isReached] : std::initializer_list<Move>{
             {0, here, true},
             {1, here, true},
             {0, away, true},
             {0, here, true},
             {1, away, true},
             {0, away, false}}) {
        match.Place(match.survivor(carrier), to);
        EXPECT_EQ(match.maniac().playerEffects->HasEffect<Effects::ManiacSlowdownEffect>(), isReached);
        EXPECT_FLOAT_EQ(repair->value(), isReached ? usual + 3 * 0.03f : usual);
    }
}

} // namespace
} // namespace GameCore::Common::Game::Skills
