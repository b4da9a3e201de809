/*
 * Checks how GameConfigText::Parse turns handwritten JSON into a GameConfig message. The first
 * test feeds it the short forms, such as key ranges, names in place of numbers and lists spread
 * over levels, and inspects the expanded entries. The second feeds it texts that must be refused
 * and checks that the error leads to the place of the mistake.
 */
#include "config/GameConfigText.h"

#include "messages/clientProtocol.pb.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <utility>

namespace GameCore::Data {
namespace {

using Net::Rest::GameConfig;

TEST(GameConfigText, ExpandsTheShortForms) {
    // The second item key has no number, so it refers to the item already named Grenade, and both
    // objects merge into entry 7: the weight comes from the first, the role from the second.
    // Likewise "names" gives Medic the number 2 for use in unlockSkills.
    const GameConfig config = GameConfigText::Parse(
        R"({
        "names": {"Medic": 2},
        "items": {
            "7 Grenade": {"weight": 4, "levels": {"1..3": {"duration": [2, 3.005, 6], "param1": 1}, "5": {}}},
            "Grenade": {"role": "Maniac", "levels": {"2": {"unlockSkills": ["Medic", 9]}}}
        },
        "characters": {"1..2": {"levels": {"1..5": {"attributes": {"1": [2, 4]}}, "6": {"attributes": {"1": [2, 4]}}}}}
    })",
        "game.json");

    ASSERT_EQ(config.items_size(), 1);
    EXPECT_EQ(config.items(0).key(), 7);
    const GameConfig::Item& item = config.items(0).value();
    EXPECT_EQ(item.name(), "Grenade");
    EXPECT_EQ(item.weight(), 4);
    EXPECT_EQ(item.role(), GameConfig::Maniac);
    // The range 1..3 makes three levels and "5" a fourth, with no level 4 in between. The second
    // object's "2" adds to an existing level.
    ASSERT_EQ(item.levels_size(), 4);
    // Three values for three levels are taken one by one and stored in hundredths: 2 becomes 200,
    // and 3.005 becomes 300.5, rounded to 301.
    EXPECT_EQ(item.levels(0).value().duration(), 200);
    EXPECT_EQ(item.levels(1).value().duration(), 301); // a whole number of hundredths
    // A single value applies to each level of the range.
    EXPECT_EQ(item.levels(1).value().param1(), 100);
    EXPECT_THAT(item.levels(1).value().unlockskills(), testing::ElementsAre(2, 9));
    EXPECT_EQ(item.levels(2).value().duration(), 600);
    EXPECT_EQ(item.levels(3).key(), 5);

    ASSERT_EQ(config.characters_size(), 2);
    const auto& levels = config.characters(1).value().levels();
    // Two values over five levels are the ends of a line: 2, 2.5, 3, 3.5, 4, with halves rounded
    // up. A range of one level takes the last value, 4.
    const std::int32_t points[] = {2, 3, 3, 4, 4, 4}; // the last level stands alone, in the second character
    for (int i = 0; i < 6; ++i) EXPECT_EQ(levels[i].value().attributes(0).value(), points[i]) << i;
}

TEST(GameConfigText, NamesThePlaceOfWhatDoesNotFit) {
    // Each text is paired with a part of its error. Key ranges must ascend, use two dots, have
    // both ends and fit the key's type. Written fractions are refused where whole numbers are
    // expected, although values between two ends are rounded. The same key written twice is an
    // error, unlike "7 Grenade" followed by "Grenade", which merge.
    const std::pair<std::string, std::string> cases[] = {
        {R"({"items": {"2 Grenade": {"wait": 4}}})", "items: 2 Grenade: wait: Item has no such field"},
        {R"({"items": {"Grenade": {}}})", "items: Grenade: Nothing is named Grenade"},
        {R"({"items": {"3..1": {}}})", "No entry has the key 3..1"},
        {R"({"items": {"1-3": {}}})", "No entry has the key 1-3"},
        {R"({"items": {"1..": {}}})", "No entry has the key 1.."},
        {R"({"items": {"1..9999999999": {}}})", "No entry has the key 1..9999999999"},
        {R"({"items": {"1 A": {}, "2 A": {}}})", "items: 2 A: Two things are named A"},
        {R"({"items": {"2..4 A": {}, "3 B": {}}})", "items: 3 B: This entry is already named A"},
        {R"({"items": {"1": {"creationTime": -3}}})", "items: 1: creationTime: -3 is no time"},
        {R"({"items": {"1": {"levels": {"1..3": {"cooldown": [9, -0.5]}}}}})", "cooldown: -0.5 is no time"},
        {R"({"commonProps": {"5 UpgradeSpeedUpTimeAds": -30}})", "5 UpgradeSpeedUpTimeAds: -30 is no time"},
        {R"({"items": [{}]})", "items: An object is expected"},
        {R"({"items": {"1": {"role": "Bystander"}}})",
         "items: 1: role: There is no CharacterRole \"Bystander\""},
        {R"({"items": {"1": {"weight": true}}})", "items: 1: weight: "},
        {R"({"leagues": {"1..9": {"bonus": [0, 0.2]}}})", "leagues: 1..9: bonus: 0.2 is no whole number"},
        {R"({"leagues": {"1": {"rating": 3000000000}}})", "rating: 3000000000 is no whole number"},
        {R"({"statsExp": {"1": {"gold": 3}}})", "statsExp: 1: gold: A list is expected"},
        {R"({"items": {"1 A": {"weight": 4}, "1 A": {"role": "Maniac"}}})", "\"1 A\" stands twice"},
        {"null", "An object is expected"},
        {R"({"items": )", "is not valid JSON"},
    };
    for (const auto& [text, message] : cases) {
        // The message has to start with the file name given to Parse. The rest is matched as a
        // substring.
        EXPECT_THAT(
            [&] { GameConfigText::Parse(text, "game.json"); },
            testing::ThrowsMessage<std::runtime_error>(
                testing::AllOf(testing::HasSubstr(message), testing::StartsWith("game.json"))))
            << text;
    }
}

} // namespace
} // namespace GameCore::Data
