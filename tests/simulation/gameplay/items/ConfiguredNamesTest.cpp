/*
 * Goes through the items, abilities and character skills of the loaded configuration and asks the
 * matching factory to build each one, so an entry that has no class behind it fails with its name
 * or id.
 */
#include "config/DevelopmentConfig.h"
#include "simulation/gameplay/abilities/AbilityFactory.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/skills/SkillFactory.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

TEST(DevelopmentConfiguration, NamesOnlyItemsAbilitiesAndSkillsThatHaveAClass) {
    const Data::DevelopmentConfig development;
    const Data::Config& config = Data::Config::Inst();
    // An empty table would let its loop pass without checking anything, so the test stops here in
    // that case.
    ASSERT_FALSE(config.Items.empty() || config.Abilities.empty() || config.Characters.empty());

    for (const auto& [id, item] : config.Items) EXPECT_TRUE(Items::ItemFactory::CreateItem(id)) << item.name;
    for (const auto& [id, ability] : config.Abilities) {
        EXPECT_TRUE(Abilities::AbilityFactory::CreateAbility(ability)) << ability.name;
    }
    for (const auto& [id, character] : config.Characters) {
        for (const auto& [level, skill] : character.skills) {
            EXPECT_TRUE(Skills::SkillFactory::CreateSkill(skill)) << "skill " << skill.id;
        }
    }
}

} // namespace
} // namespace GameCore::Common::Game
