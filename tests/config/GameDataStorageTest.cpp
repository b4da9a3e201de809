/*
 * Checks the bot configuration, which Init reads from JSON into static storage: a list of actions,
 * and one list of priorities for each role and level. GetAIAction then finds an action by name and
 * GetAILevel a table by role and level; both throw until an Init has succeeded. The first success
 * is final, so the fixture resets the storage before and after each test.
 */
#include "config/GameDataStorage.h"

#include "config/FreshGameDataStorage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>

namespace GameCore::Data {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

class GameDataStorageTest : public testing::Test {
    // The tests never use it by name: its constructor and destructor do the resetting.
    FreshGameDataStorage fresh;
};

TEST_F(GameDataStorageTest, ReadsActionsAndTheirPriorities) {
    // A table's key is the role followed by the level, so "Survivor2" is what
    // GetAILevel(Role::Survivor, 2) returns.
    GameDataStorage::Init(R"({
        "Actions": [
            {"Action": "Rest", "Class": "Common.AI_Idle"},
            {"Action": "Run", "Class": "Common.AI_Move", "Target": "Cage", "State": "Wounded"}],
        "Survivor2": [
            {"Action": "Run", "Modificator": 10.9, "Doctor": 40, "Rogue": null, "Comment": "soon"},
            {"Action": "Rest", "Breakability": 3}]})");

    const auto& run = GameDataStorage::GetAIAction("Run");
    EXPECT_EQ(run.Class + run.Target, "Common.AI_MoveCage");
    EXPECT_EQ(run.State, "Wounded");
    // A text that is left out reads as empty.
    EXPECT_EQ(GameDataStorage::GetAIAction("Rest").State, "");
    EXPECT_THROW(GameDataStorage::GetAIAction("Dance"), std::out_of_range);

    const auto& actions = GameDataStorage::GetAILevel(Role::Survivor, 2).actions;
    ASSERT_EQ(actions.size(), 2);
    EXPECT_EQ(actions[0].Action, "Run");
    // Only Doctor remains: a null number is dropped, not stored as 0, and the unknown key Comment
    // is ignored even though it holds text.
    EXPECT_THAT(actions[0].roles, ElementsAre(Pair("Doctor", 40)));
    // Fractions are cut off, not rounded, so 10.9 gives 10. A number that is left out gives 0.
    EXPECT_EQ(actions[0].Modificator, 10);
    EXPECT_EQ(actions[0].Breakability, 0);
    EXPECT_EQ(actions[1].Breakability, 3);
}

TEST_F(GameDataStorageTest, HasATableForEachLevelAndThatOfLevelOneForOthers) {
    GameDataStorage::Init(R"({"Maniac1": [{"Action": "Rest"}]})");
    // Survivors have tables up to level 3 and maniacs up to level 9. Levels beyond that, zero and
    // negative ones get the table of level 1. The tables exist even though the text names only
    // Maniac1.
    for (const auto& [role, level, name] : {
             std::tuple(Role::Survivor, 3, "Survivor3"),
             std::tuple(Role::Survivor, 4, "Survivor1"),
             std::tuple(Role::Maniac, 9, "Maniac9"),
             std::tuple(Role::Maniac, 10, "Maniac1"),
             std::tuple(Role::Maniac, 0, "Maniac1"),
             std::tuple(Role::Maniac, -3, "Maniac1"),
         }) {
        EXPECT_EQ(GameDataStorage::GetAILevel(role, level).name, name);
    }
    // A level within the range that the text leaves out stays empty and does not borrow the
    // actions of level 1.
    EXPECT_THAT(GameDataStorage::GetAILevel(Role::Maniac, 5).actions, IsEmpty());
    // The fallback is for levels only: a value that is neither role throws.
    EXPECT_THROW(GameDataStorage::GetAILevel(static_cast<Role>(2), 1), std::out_of_range);
}

TEST_F(GameDataStorageTest, IsFilledOnceByATextThatFits) {
    EXPECT_THROW(GameDataStorage::GetAILevel(Role::Maniac, 1), std::logic_error);
    EXPECT_THROW(GameDataStorage::GetAIAction("Rest"), std::logic_error);

    // Pairs a faulty text with the part of the error that shows where it is. List positions count
    // from 0, so the second action is Actions[1].
    for (const auto& [text, place] : {
             std::pair(R"({"Actions": )", "not valid JSON"),
             std::pair(R"({"Actions": 1e999})", "config/ai.json: "),
             std::pair(R"([])", "not an object"),
             std::pair(R"({"Actions": {"Action": "Rest"}})", "Actions is not a list"),
             std::pair(R"({"Actions": [{"Action": "Rest"}, {"Action": 5}]})", "Actions[1]: Action: "),
             std::pair(R"({"Actions": [{"Action": "Rest"}, {"Action": "Rest"}]})", "Actions[1]: \"Rest\""),
             std::pair(R"({"Actions": [{"Action": "Rest"}], "Maniac9": ["Rest"]})", "Maniac9[0]: "),
             std::pair(R"({"Survivor1": [{"Action": "Rest", "Rogue": "5"}]})", "Survivor1[0]: Rogue: "),
         }) {
        EXPECT_THAT(
            [&] { GameDataStorage::Init(text); },
            testing::ThrowsMessage<std::runtime_error>(HasSubstr(place)))
            << text;
        // A failed Init must leave nothing behind, not even actions read before the fault, as in
        // the Maniac9 case. That also lets the next text start from an unfilled storage.
        EXPECT_THROW(GameDataStorage::GetAIAction("Rest"), std::logic_error);
    }

    GameDataStorage::Init(R"({"Actions": [{"Action": "Rest", "Class": "first"}]})");
    // A valid second text is ignored without an error.
    GameDataStorage::Init(R"({"Actions": [{"Action": "Rest", "Class": "second"}]})");
    EXPECT_EQ(GameDataStorage::GetAIAction("Rest").Class, "first");
}

} // namespace
} // namespace GameCore::Data
