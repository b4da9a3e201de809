/*
 * Fills the one shared Config from protocol messages and checks what its tables and lookups
 * answer. Each test starts from an empty Config, builds a message with just the entries it needs,
 * passes it to Config::OnSync and reads the result through the fixture's const reference. Both the
 * client's and the match server's GameConfig are accepted. Since a loaded Config ignores further
 * messages, a test that needs several has to empty it in between.
 */
#include "config/Config.h"

#include "config/FreshConfig.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace GameCore::Data {
namespace {

using Net::Rest::GameConfig;
using testing::ElementsAre;

/// The entry's value, made anew if there is none.
template <class Entry>
auto& At(Messages::Entries<Entry>* entries, std::int32_t key) {
    return *Messages::Set(*entries, key, {}).mutable_value();
}

class ConfigTest : public testing::Test {
protected:
    FreshConfig fresh;
    GameConfig message;
    const Config& config = Config::Inst();
};

TEST_F(ConfigTest, IsFilledOnceAndByAMessageOnly) {
    // A bare nullptr would not tell which message type is meant, hence the cast. A null message
    // must leave the Config unloaded, so that the next one can still fill it.
    Config::OnSync(static_cast<const GameConfig*>(nullptr));
    EXPECT_FALSE(config.loaded());

    Messages::Set(*message.mutable_commonprops(), 33, 2);
    Config::OnSync(&message);
    EXPECT_TRUE(config.loaded());

    Net::Rest::Server::GameConfig other;
    Messages::Set(*other.mutable_commonprops(), 3, 500);
    Config::OnSync(&other);
    // A size of 1 shows that key 3 was not added, and the value under key 33 that the first
    // message was not replaced.
    EXPECT_EQ(config.CommonProps.size(), 1u);
    EXPECT_EQ(config.CommonProps[33], 2);
}

TEST_F(ConfigTest, AMessageThatCannotBeReadLeavesItEmpty) {
    message.add_leagues()->set_key(1);
    message.add_leagues()->set_key(1);
    // The repeated key 1 makes reading fail halfway. Neither the loaded flag nor the first league
    // may remain afterwards.
    EXPECT_THROW(Config::OnSync(&message), std::logic_error);
    EXPECT_FALSE(config.loaded());
    EXPECT_TRUE(config.Leagues.empty());
}

TEST_F(ConfigTest, ScalesItemLevels) {
    // The duration is divided by common property 11, or by 100 when that is absent: 250 / 100,
    // 2500 / 1000 and 25 / 10 all give 2.5.
    const struct {
        std::int32_t precision; // 0 for none
        float duration;
        float expected;
    } cases[] = {{0, 250, 2.5f}, {1000, 2500, 2.5f}, {10, 25, 2.5f}};
    for (const auto& [precision, duration, expected] : cases) {
        // Empties the Config before each case and again at the end of the pass, so the result must
        // be checked inside the loop.
        FreshConfig another;
        GameConfig scaled;
        if (precision) Messages::Set(*scaled.mutable_commonprops(), 11, precision);
        At(At(scaled.mutable_items(), 2).mutable_levels(), 1).set_duration(duration);
        Config::OnSync(&scaled);
        EXPECT_FLOAT_EQ(config.Items[2].levels[1].duration, expected) << precision;
    }
}

TEST_F(ConfigTest, KeepsTheOrderOfTheMessage) {
    // The ids are out of numerical order on purpose: 102, 4, 1, 101 must split into 102, 101 and
    // 4, 1. All four characters share skill id 7 and all four items one name, so the lookups have
    // to choose the first of them, which belongs to 102.
    for (const std::int32_t id : {102, 4, 1, 101}) {
        auto& character = At(message.mutable_characters(), id);
        character.set_role(id > 100 ? GameConfig::Maniac : GameConfig::Survivor);
        At(character.mutable_skills(), 3).set_id(7);
        At(message.mutable_items(), id).set_name("Grenade");
    }
    Config::OnSync(&message);
    // Repeated calls must not append the same ids to the role lists again.
    for (int i = 0; i < 3; ++i) Config::PrepareLinksAfterLoading();

    EXPECT_THAT(config.CharactersManiacs, ElementsAre(102, 101));
    EXPECT_THAT(config.CharactersSurvivals, ElementsAre(4, 1));
    EXPECT_EQ(config.GetSkillById(7)->title(), "Skill_title_102_3");
    EXPECT_EQ(config.GetItemByName("Grenade")->id, 102);
    EXPECT_EQ(config.GetItemByName("grenade"), nullptr);
}

TEST_F(ConfigTest, AnswersForWhatIsNotConfigured) {
    At(message.mutable_characterproperties(), 5); // without a name, which the backend may leave out
    Config::OnSync(&message);
    // Item values are divided by this property, so it falls back to 100, while StartGold falls
    // back to 0.
    EXPECT_EQ(config.GetCommonProp(CommonProp::ItemLevelsFloatPrecision), 100);
    EXPECT_EQ(config.GetCommonProp(CommonProp::StartGold), 0);
    EXPECT_EQ(config.GetItemById(2), nullptr);
    EXPECT_EQ(config.GetSkillById(0), nullptr);
    // The message holds no attributes at all, so these answers do not depend on the attribute
    // table.
    EXPECT_EQ(config.GetAttributeById(0), CharacterAttributeEnum::AllAttributes);
    EXPECT_EQ(config.GetAttributeById(102), CharacterAttributeEnum::SurvivorStealth);
    EXPECT_EQ(config.GetAttributeByName(""), CharacterAttributeEnum::AllAttributes);
    EXPECT_EQ(config.GetAttributeByName("speed"), CharacterAttributeEnum::NoAttribute);
    // Property 5 was loaded with an empty name, yet an empty name must not find it.
    EXPECT_EQ(config.GetPropertyByName(""), CharacterPropertyEnum::NoProperty);
    EXPECT_EQ(config.GetRewardForProfileLevelUp(4).Level, 4);
    EXPECT_EQ(config.GetRewardForProfileLevelUp(4).currencyReward.gold, 0);
    // Unlike the lookup methods, indexing a table with an unknown key throws.
    EXPECT_THROW(config.Characters[1], std::out_of_range);
}

TEST_F(ConfigTest, ListsTheAttributesOfARole) {
    // Id 1 belongs to both roles, 199 to survivors only and 200 to maniacs only. Each list keeps
    // the order of the message.
    for (const std::int32_t id : {200, 1, 199}) At(message.mutable_characterattributes(), id);
    Config::OnSync(&message);

    const auto idsOf = [&](Role role) {
        std::vector<std::int32_t> ids;
        for (const CharacterAttribute* attribute : config.GetCharacterAttributesByRole(role))
            ids.push_back(attribute->id);
        return ids;
    };
    EXPECT_THAT(idsOf(Role::Survivor), ElementsAre(1, 199));
    EXPECT_THAT(idsOf(Role::Maniac), ElementsAre(200, 1));
}

TEST_F(ConfigTest, ReadsWhatAMatchServerIsTold) {
    Net::Rest::Server::GameConfig told;
    auto& item = At(told.mutable_items(), 101);
    item.set_name("Spear");
    item.set_role(Net::Rest::Server::GameConfig::Maniac);
    At(item.mutable_levels(), 1).set_param1(150);
    At(told.mutable_abilities(), 65537).set_name("Hit"); // an ability's id has 16 bits
    auto& character = At(told.mutable_characters(), 101);
    Messages::Set(*character.mutable_basicproperties(), 201, 4.5f);
    At(character.mutable_skills(), 2).set_value(-3);
    Config::OnSync(&told);

    EXPECT_EQ(config.GetItemByName("Spear")->role, Role::Maniac);
    EXPECT_EQ(config.Items[101].levels[1].param1, 1.5f);
    // The table keeps the full key, while the id keeps the low 16 bits: 65537 - 65536 = 1.
    EXPECT_EQ(config.Abilities[65537].id, 1);
    EXPECT_EQ(config.Characters[101].GetBasicProperty(CharacterPropertyEnum::speed, 1), 4.5f);
    // The second argument is the answer for a property that the character lacks, as with slow
    // here.
    EXPECT_EQ(config.Characters[101].GetBasicProperty(CharacterPropertyEnum::slow, 1), 1);
    EXPECT_EQ(config.Characters[101].GetSkill(2)->value, -3);
    EXPECT_TRUE(config.SpecialOffers.empty());
}

} // namespace
} // namespace GameCore::Data
