/*
 * Plays short matches in which the maniac has chosen skills and checks their effect on the
 * abilities, states and properties of both sides. ManiacWith builds the setup, TestMatch creates
 * the players from it, and the tests then place or hurt survivors, start effects or let time run.
 * Skill values are small whole numbers, which each skill turns into uses, percents or time.
 */
#include "simulation/skills/ManiacSkills.h"

#include "simulation/TestMatch.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/DestroyGenerator.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/skills/PlayerSkills.h"
#include "simulation/world/Level.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game::Skills {
namespace {

using namespace Testing;

MatchSetup ManiacWith(std::vector<SkillStep> steps) {
    return WithSkills(Data::Role::Maniac, std::move(steps));
}

TEST(ManiacSkills, DestructAllowsItsAbilityUntilEachCompletionHasSpentOneUse) {
    // The steps give one use each, and the second adds up because its level is higher. That makes
    // the two uses that the loop spends.
    const TestMatch match(
        ManiacWith({{CustomSkillTypes::Destruct, 1, 1}, {CustomSkillTypes::Destruct, 1, 2}}));
    auto& destroy = *match.me().playerAbilities->GetAbility<Abilities::DestroyGenerator>();
    for (int use = 0; use < 2; ++use) {
        EXPECT_TRUE(destroy.IsActive()->value());
        // Reports the ability as done without performing it, since a use is spent on completion.
        destroy.doneStream.Send(destroy.GetTargets().front());
    }
    EXPECT_FALSE(destroy.IsActive()->value());
}

TEST(ManiacSkills, InstantStunFellsAnUnhurtSurvivorAndSpendsAUse) {
    TestMatch match(ManiacWith({{CustomSkillTypes::InstantStun, 2}}));
    PlayerObject& victim = match.survivor();
    // Puts the victim within the maniac's reach; the match then runs until a blow lands, for 10 at
    // most.
    match.Place(victim, match.me().GetPosition() + Point(1, 0));
    ASSERT_TRUE(match.RunUntil([&] { return !victim.CheckState(PlayerState::Normal); }, 10));
    EXPECT_EQ(victim.state.value(), PlayerState::Stunned);
    EXPECT_EQ(match.me().playerSkills->GetSkill<InstantStun>()->count.value(), 1);
}

TEST(ManiacSkills, AMassacrePotionAddsACriticalHitToThoseOfInstantStun) {
    constexpr std::int32_t massacrePotion = 114;
    MatchSetup setup = ManiacWith({{CustomSkillTypes::InstantStun, 2}});
    setup.maniac.items = {{.item = massacrePotion, .count = 1, .level = 1}};
    // With the usual chance a critical hit could come by luck. At 0, the extra one can only be due
    // to the potion.
    setup.tuning.properties = {{CharacterPropertyEnum::critical, 0}};
    TestMatch match(setup);

    std::vector<PlayerState> struck;
    for (PlayerObject* const victim : match.level().survivors()) {
        match.Place(*victim, match.me().GetPosition() + Point(1, 0));
        ASSERT_TRUE(match.RunUntil([&] { return !victim->CheckState(PlayerState::Normal); }, 10));
        struck.push_back(victim->state.value());
    }
    using enum PlayerState;
    // Two uses of the skill and one from the potion stun three survivors, and the fourth takes an
    // ordinary wound.
    EXPECT_THAT(struck, testing::ElementsAre(Stunned, Stunned, Stunned, Wounded));
}

TEST(ManiacSkills, BloodThirstSpeedsUpWhileAnybodyIsWoundedOrCaged) {
    TestMatch match(ManiacWith({{CustomSkillTypes::BloodThirst, 5}}));
    const float usual = match.me().speed.value();
    match.Wound(match.survivor());
    // A value of 5 means 5 percent. The same survivor goes through all three states, and the bonus
    // goes away while he is stunned, as that is neither wounded nor caged.
    EXPECT_FLOAT_EQ(match.me().speed.value(), usual * 1.05f);
    match.Stun(match.survivor());
    EXPECT_FLOAT_EQ(match.me().speed.value(), usual);
    match.LockUp(match.survivor());
    EXPECT_FLOAT_EQ(match.me().speed.value(), usual * 1.05f);
}

TEST(ManiacSkills, ImmunityShortensAGrenadeStun) {
    TestMatch match(ManiacWith({{CustomSkillTypes::Immunity, -1}}));
    match.me().playerEffects->StartEffect<Effects::GrenadeStunEffect>(3);
    // The skill takes 1 off the 3, so the stun should end at 2. The checks at 1.8 and 2.2 lie on
    // either side of that.
    match.Run(1.8f);
    EXPECT_TRUE(match.me().stunned.value());
    match.Run(0.4f);
    EXPECT_FALSE(match.me().stunned.value());
}

TEST(ManiacSkills, BloodySacrificeRaisesEveryAttributeForEachDeath) {
    const TestMatch match(ManiacWith({{CustomSkillTypes::BloodySacrifice, 2}}));
    // Fetched once and read again after the deaths, so the property has to follow them by itself.
    const auto breakDoor = match.me().GetProperty(CharacterPropertyEnum::break_door);
    const float usual = breakDoor->value();
    for (const std::size_t index : {0, 1, 2}) {
        match.survivor(index).playerEffects->StartEffect<Effects::DeadEffect>(Effects::Endless);
    }
    // Three deaths at 2 points each raise the attributes by 6, and each point adds 0.02 to this
    // property, 0.12 in all.
    EXPECT_FLOAT_EQ(breakDoor->value(), usual + 6 * 0.02f);
}

TEST(ManiacSkills, FacesOfDeathShortensEverySurvivorsTimeInACage) {
    const TestMatch match(ManiacWith({{CustomSkillTypes::FacesOfDeath, -5}}));
    // The skill is the maniac's, but the value is read from a survivor, and from the last one, so
    // reaching just the first wouldn't do.
    EXPECT_FLOAT_EQ(match.survivor(3).GetProperty(CharacterPropertyEnum::death_time)->value(), 75);
}

} // namespace
} // namespace GameCore::Common::Game::Skills
