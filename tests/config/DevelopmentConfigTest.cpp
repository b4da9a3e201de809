/*
 * Loads the configuration from the game's assets and checks what other code takes for granted
 * about it: which ids and names exist, which role owns them and which numbers may serve as
 * divisors. The text is parsed once into a static message, and the fixture syncs that message into
 * the shared Config anew for each test. Apart from the first test, which also covers the encoding,
 * these are checks of data, so an edit of the JSON alone can make them fail.
 */
#include "config/DevelopmentConfig.h"

#include "messages/Encoding.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <map>
#include <string>
#include <vector>

namespace GameCore::Data {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

/// What assets/config/game.json must hold for the game to run.
class DevelopmentConfigTest : public testing::Test {
protected:
    // Its FreshConfig base is constructed first, so the Config is already empty when the
    // constructor's body syncs the message.
    DevelopmentConfig development;
    const Config& config = Config::Inst();
};

TEST_F(DevelopmentConfigTest, LoadsFromItsEncodedForm) {
    // The fixture has already filled the Config, which would ignore a second message, so it has to
    // be emptied before the decoded copy can go in.
    FreshConfig fresh;
    const auto message =
        Messages::Parse<Net::Rest::GameConfig>(Messages::Encode(DevelopmentConfig::message()));
    Config::OnSync(&message);
    EXPECT_TRUE(config.loaded());
    EXPECT_EQ(config.Items.size(), DevelopmentConfig::message().items_size());
    EXPECT_FLOAT_EQ(config.Items[8].levels[15].param1, 48);

    // Goes through the message's fields by reflection, so a table that is added to the schema but
    // left without data fails here by name. FieldSize accepts repeated fields only, so each
    // top-level field has to be a table.
    const auto& type = *message.GetDescriptor();
    for (int i = 0; i < type.field_count(); ++i) {
        const auto* table = type.field(i);
        const int size = message.GetReflection()->FieldSize(message, table);
        EXPECT_TRUE(size > 0 || table->name() == "speedLevels") << table->name(); // nobody reads that one
    }
}

TEST_F(DevelopmentConfigTest, HasTheCharacters) {
    Config::PrepareLinksAfterLoading();
    EXPECT_THAT(config.CharactersSurvivals, ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(config.CharactersManiacs, ElementsAre(101, 102));
    for (const auto& [id, character] : config.Characters) {
        // The fallback of 0 differs from the expected 1, so a character without this property
        // fails.
        EXPECT_EQ(character.GetBasicProperty(CharacterPropertyEnum::exp, 0), 1) << id;
        EXPECT_EQ(character.levels.size(), 30u) << id;
        EXPECT_EQ(character.skills.size(), 10u) << id;
        // Compares addresses, not contents. The lookup gives one skill per id, so an id used
        // twice, even by two characters, fails for one of them.
        for (const auto& [level, skill] : character.skills)
            EXPECT_EQ(config.GetSkillById(skill.id), &skill) << id << ", skill " << level;
        // A missing attribute answers 0, so each attribute of the role must have points at level
        // 30.
        for (const CharacterAttribute* attribute : config.GetCharacterAttributesByRole(character.role))
            EXPECT_GT(character.GetAttribute(30, config.GetAttributeById(attribute->id)), 0)
                << attribute->name;
    }
}

TEST_F(DevelopmentConfigTest, HasACostWhereTheMatchDividesByIt) {
    using enum CharacterPropertyEnum;
    // A cost of 0 would mean a division by zero, and the lower bound of 1 also keeps out negative
    // costs.
    for (const auto property :
         {free, open_gate, repair, heal, heal_self, recover, break_door, break_generator, break_gate})
        EXPECT_GE(config.CharacterProperties[property].cost, 1);
}

TEST_F(DevelopmentConfigTest, HasTheAbilitiesOfBothRoles) {
    std::map<Role, std::vector<std::string>> names;
    for (const auto& [id, ability] : config.Abilities) names[ability.role].push_back(ability.name);
    // The order does not matter but the set must match exactly: an ability that is added, removed
    // or given to the other role fails.
    EXPECT_THAT(
        names[Role::Survivor],
        UnorderedElementsAre("Heal", "HealSelf", "HealSelfLocked", "Free", "FreeSelf", "Repair", "OpenGate"));
    EXPECT_THAT(
        names[Role::Maniac],
        UnorderedElementsAre(
            "Hit", "Teleport", "BreakDoor", "BreakGenerator", "BreakGate", "DestroyGenerator"));
}

TEST_F(DevelopmentConfigTest, HasTheItemsThatCodeNamesById) {
    const std::pair<std::int32_t, std::string> items[] = {
        {2, "Grenade"},
        {3, "HolyWater"},
        {4, "EnergyDrink"},
        {5, "InvisiblePotion"},
        {7, "HealItem"},
        {8, "Lockpick"},
        {14, "GoldenLockpick"},
        {101, "Spear"},
        {102, "ThrowingKnife"},
        {103, "Stone"},
        {106, "AncientMask"},
        {107, "BrokenHeart"},
        {108, "DraculaCloak"},
        {114, "MassacrePotion"},
    };
    // Both lookups must lead to the same entry. An item that is renamed, or moved to another id,
    // fails.
    for (const auto& [id, name] : items)
        EXPECT_EQ(config.GetItemByName(name), config.GetItemById(id)) << name;

    for (const auto& [id, item] : config.Items) {
        // The id alone tells the role: below 100 is a survivor's item, anything else a maniac's.
        EXPECT_EQ(item.role, id < 100 ? Role::Survivor : Role::Maniac) << item.name;
        EXPECT_GE(item.weight, 1) << item.name << ": a workbench divides by it";
        EXPECT_GE(item.creationTime, 1) << item.name << ": a workbench divides by it";
        // A level may require skills by id, and each of them has to belong to some character.
        for (const auto& [level, values] : item.levels)
            for (const std::int32_t skill : values.UnlockSkills)
                EXPECT_NE(config.GetSkillById(skill), nullptr) << item.name << " needs " << skill;
    }
}

TEST_F(DevelopmentConfigTest, PaysForTheStatisticsThatNoRoleAddsByItself) {
    std::vector<std::int32_t> ids;
    for (const auto& [id, stat] : config.StatsExp) ids.push_back(id);
    // Order and number count too, so an extra statistic fails just like a missing one.
    EXPECT_THAT(ids, ElementsAre(1, 2, 3, 4, 5, 6, 7, 101, 102, 103, 104, 105, 106, 107));
}

TEST_F(DevelopmentConfigTest, AnswersTheOtherLookups) {
    EXPECT_EQ(config.GetCommonProp(CommonProp::ExchangeSilverRate), 100);
    EXPECT_EQ(config.GetAttributeByName("SurvivorMorale"), CharacterAttributeEnum::SurvivorMorale);
    EXPECT_EQ(config.GetPropertyByName("teleport_time"), CharacterPropertyEnum::teleport_time);
    // An unknown level gives an empty reward instead of an error, so only an amount above 0 shows
    // that level 2 is configured.
    EXPECT_GT(config.GetRewardForProfileLevelUp(2).currencyReward.silver, 0);
}

} // namespace
} // namespace GameCore::Data
