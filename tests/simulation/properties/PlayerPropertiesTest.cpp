/*
 * Checks, in a whole test match, how a player's properties are put together from skills, effects
 * and the opponent's attributes. Most tests take a cell once, then start an effect or a stun and
 * read the same cell again, so they also show that the cell follows the change. Numeric
 * properties, speed, footsteps and yes-or-no flags are covered in turn.
 */
#include "simulation/properties/PlayerProperties.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Properties {
namespace {

using namespace Effects;
using namespace Testing;
using Data::Role;
using Data::SkillType;
using enum Data::CharacterPropertyEnum;

TEST(PlayerProperties, AValueCombinesBaseAttributeSkillsEffectsAndTheManiacsCounter) {
    const TestMatch match(WithSkills(Role::Survivor, {{SkillType::PropertyModifier, repair, 50}}));
    const auto value = match.me().GetProperty(repair);
    // The skill's 50 is a percentage and multiplies the sum by 1.5. Two points of the survivor's
    // attribute add 0.03 each and two of the maniac's take off 0.02 each, which makes 1.5 * 1.02 =
    // 1.53.
    EXPECT_FLOAT_EQ(value->value(), 1.5f * (1 + 2 * 0.03f - 2 * 0.02f));

    PlayerEffects& effects = *match.me().playerEffects;
    effects.StartEffect<RepairItemEffect>(
        [](RepairItemEffect& tools) { tools.repairBonus.value(10); }, Endless);
    // The item's 10 points join the survivor's own 2 before the factor 0.03 is applied, so the
    // skill's modifier multiplies them as well.
    EXPECT_FLOAT_EQ(value->value(), 1.5f * (1 + 12 * 0.03f - 2 * 0.02f));
    effects.CancelEffect<RepairItemEffect>();
    EXPECT_FLOAT_EQ(value->value(), 1.5f * 1.02f);
    // Asking again returns the same cell, so holders of the first one see later changes.
    EXPECT_EQ(match.me().GetProperty(repair), value);
}

TEST(PlayerProperties, TheCounterIsSampledOnlyWhenTheSurvivorsOwnBonusesChange) {
    const TestMatch match;
    const auto value = match.me().GetProperty(heal);
    const float before = value->value();
    match.maniac().playerEffects->StartEffect<FuryEffect>(
        [](FuryEffect& fury) { fury.strengthBonus.value(10); }, Endless);
    // Exact equality is meant: the maniac's new strength must not cause a recalculation here.
    EXPECT_EQ(value->value(), before);

    match.me().playerEffects->StartEffect<HealItemEffect>(
        [](HealItemEffect& kit) { kit.healBonus.value(1); }, Endless);
    // The survivor's own bonus triggers the recalculation, which now also picks up the maniac's 10
    // extra points: 0.04 - 0.2 = -0.16 in all.
    EXPECT_FLOAT_EQ(value->value(), before + 0.04f - 10 * 0.02f);
}

TEST(PlayerProperties, SpeedIsCutBySlowsWithinLimitsAndByAStun) {
    // The list needs one type for both pairs, so the zero is written as a float. A slow of 2 ends
    // at a speed of 0 and not below it.
    for (const auto& [slowBy, expected] : {std::pair(-1, 4.05f), std::pair(2, 0.0f)}) {
        TestMatch match(WithSkills(Role::Survivor, {{SkillType::PropertyBonus, slow, slowBy}}));
        EXPECT_FLOAT_EQ(match.me().speed.value(), expected);
        match.Stun(match.me());
        EXPECT_EQ(match.me().speed.value(), 0);
    }
}

TEST(PlayerProperties, FootstepsLastLongerInEveryConditionButNormal) {
    TestMatch match;
    const auto steps = match.me().playerProperties->steps();
    EXPECT_EQ(steps->value(), match.me().GetProperty(step_time)->value());
    match.Stun(match.me());
    // The cell taken before the stun switches from one property to the other. Both expectations
    // are read from the player, so the test does not depend on configured durations.
    EXPECT_EQ(steps->value(), match.me().GetProperty(step_wounded_time)->value());
}

TEST(PlayerProperties, AFlagFollowsOnlyTheCarriersOfItsSources) {
    const TestMatch match(WithSkills(Role::Survivor, {Skills::CustomSkillTypes::Bandage}));
    PlayerProperties& properties = *match.me().playerProperties;
    const auto fromEffects = properties.GetPropertyAnyEffect<INoWoundedStepsProperty>();
    // The skill supplies this flag, so the view over skills is true while the one over effects
    // stays false.
    EXPECT_TRUE(properties.GetPropertyAnySkill<INoWoundedStepsProperty>()->value());
    EXPECT_FALSE(fromEffects->value());

    match.me().playerEffects->StartEffect<EnergyDrinkEffect>(Endless);
    EXPECT_TRUE(fromEffects->value());
    // The view over any source is true as soon as one kind of carrier has the flag. Here that is
    // the effect alone.
    EXPECT_TRUE(properties.GetPropertyAny<INoNormalStepsProperty>()->value());
    EXPECT_FALSE(properties.GetPropertyAnySkill<INoNormalStepsProperty>()->value());
}

TEST(PlayerProperties, TheManiacSeesEveryEventButOpensDoorsOnlyInDisguise) {
    const TestMatch match;
    EXPECT_TRUE(match.maniac().CanSeeMinimapEvent(Data::MinimapEvent::Gate)->value());
    EXPECT_FALSE(match.me().CanSeeMinimapEvent(Data::MinimapEvent::Gate)->value());
    EXPECT_TRUE(match.me().CanSeeMinimapEvent(Data::MinimapEvent::Compass)->value());

    const auto opensDoors = match.maniac().playerProperties->canOpenDoors();
    EXPECT_FALSE(opensDoors->value());
    match.maniac().playerEffects->StartEffect<AncientMaskEffect>(Endless);
    EXPECT_TRUE(opensDoors->value());
}

} // namespace
} // namespace GameCore::Common::Game::Properties
