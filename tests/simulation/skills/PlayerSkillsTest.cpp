/*
 * Checks how a player's list of skill steps becomes skills and bonuses when a match is created.
 * Steps count up to the player's skill level; custom ones become skill objects, and generic ones
 * are summed by property or attribute. Steps that can't be used are skipped without stopping the
 * rest.
 */
#include "simulation/skills/PlayerSkills.h"

#include "engine/core/Log.h"
#include "simulation/TestMatch.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/skills/ManiacSkills.h"
#include "simulation/skills/SurvivorSkills.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game::Skills {
namespace {

using namespace Testing;
using Attribute = Data::CharacterAttributeEnum;
using Data::Role;
using Data::SkillType;

TEST(PlayerSkills, OnlyTheStepsUpToTheSkillLevelAreLearned) {
    MatchSetup setup = WithSkills(
        Role::Survivor, {CustomSkillTypes::Athlete, CustomSkillTypes::Grounding, CustomSkillTypes::Stealth});
    // Only the first two of the three steps count, so Grounding is learned and Stealth isn't.
    setup.survivors[0].skillLevel = 2;
    const TestMatch match(setup);
    EXPECT_TRUE(match.me().playerSkills->HasSkill<Grounding>());
    EXPECT_FALSE(match.me().playerSkills->HasSkill<Stealth>());
    EXPECT_FALSE(match.me().playerSkills->HasSkill<BaseSkill>());
    // The steps belong to the first survivor alone, so the others learn nothing from them.
    EXPECT_FALSE(match.survivor(1).playerSkills->HasSkill<Athlete>());
}

TEST(PlayerSkills, GenericSkillsAreScaledByTheirKindAndSummed) {
    using enum Data::CharacterPropertyEnum;
    const TestMatch match(WithSkills(
        Role::Survivor,
        {{SkillType::PropertyBonus, dodge_chance, 15},
         {SkillType::PropertyBonus, grenade_duration, 500},
         {SkillType::PropertyBonus, death_time, 3},
         {SkillType::PropertyBonus, death_time, 4},
         {SkillType::PropertyModifier, repair, 20},
         {SkillType::AttributeBonus, Attribute::CommonSpeed, 3},
         {SkillType::AttributeBonus, 0, 2},
         {SkillType::AttributeModifier, Attribute::SurvivorMorale, 1}}));
    PlayerSkills& skills = *match.me().playerSkills;

    // The scale depends on the property: 15 is read as percent and gives 0.15, 500 as thousandths
    // and gives 0.5, and the death times are summed unscaled, 3 + 4 = 7.
    EXPECT_FLOAT_EQ(skills.GetPropertyBonus(dodge_chance)->value(), 0.15f);
    EXPECT_FLOAT_EQ(skills.GetPropertyBonus(grenade_duration)->value(), 0.5f);
    EXPECT_FLOAT_EQ(skills.GetPropertyBonus(death_time)->value(), 7);
    // Bonuses and modifiers are kept apart: the 20 for repair was given as a modifier and must not
    // show up here.
    EXPECT_FLOAT_EQ(skills.GetPropertyBonus(repair)->value(), 0);
    EXPECT_FLOAT_EQ(skills.GetPropertyModifier(repair)->value(), 0.2f);
    EXPECT_FLOAT_EQ(skills.GetAttributeModifier(Attribute::SurvivorMorale)->value(), 1);
    // A bonus for all attributes counts twice.
    EXPECT_EQ(skills.GetAttributeBonus(Attribute::SurvivorStealth)->value(), 4);
    // Its own 3 and twice the 2 meant for all attributes, which step 0 stands for: 3 + 4 = 7.
    EXPECT_EQ(skills.GetAttributeBonus(Attribute::CommonSpeed)->value(), 7);
}

TEST(PlayerSkills, ACustomSkillMetAgainAddsUpOnlyAtAHigherCharacterLevel) {
    // The first step gives 1 use at level 5. A second with 2 uses at level 10 adds up to 3; at
    // level 5 again it isn't higher, and the 2 stands alone.
    for (const auto& [secondLevel, uses] : {std::pair(10, 3), std::pair(5, 2)}) {
        const TestMatch match(WithSkills(
            Role::Maniac,
            {{CustomSkillTypes::Destruct, 1, 5}, {CustomSkillTypes::Destruct, 2, secondLevel}}));
        const ActiveSkill& skill = *match.me().playerSkills->GetSkill<ActiveSkill>();
        EXPECT_EQ(skill.count.value(), uses);
        EXPECT_EQ(skill.Index(), 0);
    }
}

TEST(PlayerSkills, StepsThatAreNoKnownSkillArePassedOver) {
    // Has to exist before the match, because the steps are read, and the warning logged, while the
    // match is being set up.
    const Engine::LogCapture log;
    const TestMatch match(WithSkills(
        Role::Survivor,
        {{SkillType::Item, 7, 1}, {SkillType::ActiveSkill, 99, 1}, CustomSkillTypes::Athlete}));
    EXPECT_FALSE(match.me().playerSkills->HasSkill<Stealth>());
    EXPECT_TRUE(match.me().playerSkills->HasSkill<Athlete>());
    EXPECT_THAT(log.texts(Engine::LogLevel::Warning), testing::HasSubstr("Unknown custom skill 99"));
}

} // namespace
} // namespace GameCore::Common::Game::Skills
