/*
 * Checks the bots that fill a lobby or take over for a player. They come from three forms of
 * CreateBot: by role and level, by the level of the waiting players, and from an existing player.
 * As the choices are random, the tests draw many times and compare the set of results with the
 * whole expected range.
 */
#include "simulation/rooms/LobbyBot.h"

#include "config/DevelopmentConfig.h"
#include "engine/core/Random.h"

#include <gmock/gmock.h>
#include <set>

namespace GameSimulation::Core::Lobby {
namespace {

using namespace ::GameCore::Data;
using testing::AnyOf;
using testing::ElementsAre;

struct LobbyBotTest : testing::Test {
    // The generator is shared by all bots, so it is seeded anew before each test. Otherwise the
    // draws would depend on which tests ran before.
    LobbyBotTest() { LobbyBot::Generator() = Engine::Random(1); }

    /// Returns the values that a draw produces in many tries.
    static std::set<int> Outcomes(const std::function<int()>& draw) {
        std::set<int> seen;
        for (int i = 0; i < 200; ++i) seen.insert(draw());
        return seen;
    }

    DevelopmentConfig config;
};

TEST_F(LobbyBotTest, ABotIsReadyAndScaledToItsLevel) {
    const auto bot = LobbyBot::CreateBot(Role::Maniac, 5, 3, "Grim", 9);
    EXPECT_TRUE(bot->isBot);
    EXPECT_EQ(bot->ready, PlayerReadyState::GameReady);
    EXPECT_EQ(bot->actorNr, 3);
    EXPECT_EQ(bot->username, "Grim");
    EXPECT_EQ(bot->league, 15);
    EXPECT_EQ(bot->skillLevel, 2);
    EXPECT_EQ(bot->aiRole, AIRole::Maniac);
    ASSERT_EQ(bot->items.size(), 4u);
    for (const ItemSlot& slot : bot->items) {
        EXPECT_THAT(slot.item, AnyOf(101, 102, 103, 106, 107, 108));
        EXPECT_EQ(slot.level, 15);
        EXPECT_EQ(slot.count, 1);
    }
}

TEST_F(LobbyBotTest, DrawsCharactersRolesAndItemsOverTheirWholeRanges) {
    const auto survivor = [](int aiLevel) { return LobbyBot::CreateBot(Role::Survivor, 1, 2, "", aiLevel); };
    EXPECT_THAT(Outcomes([&] { return survivor(1)->characterId; }), ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(Outcomes([&] { return static_cast<int>(survivor(1)->aiRole); }), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(Outcomes([&] { return survivor(2)->items.at(0).item; }), ElementsAre(2, 3, 4, 5, 7, 8));
    EXPECT_THAT(Outcomes([&] { return static_cast<int>(survivor(6)->items.size()); }), ElementsAre(2, 3));
    // Items depend on the AI level: there are none at 0, 1 and 10, but some at 2 and 6 above.
    for (const int aiLevel : {0, 1, 10}) EXPECT_THAT(survivor(aiLevel)->items, testing::IsEmpty());
}

TEST_F(LobbyBotTest, ALobbyBotStaysNearTheWaitingPlayersAndWithinTheLimits) {
    const auto bot = [](int base, bool isManiac) { return LobbyBot::CreateBot(base, {"Ann"}, -4, isManiac); };
    // The level is drawn from 3 below the base to 2 above it and then kept within 1 and 30. Base
    // 10 gives 7 to 12, base 1 would reach down to -2 but stops at 1, and base 32 leaves only 29
    // and 30.
    EXPECT_THAT(Outcomes([&] { return bot(10, false)->level; }), ElementsAre(7, 8, 9, 10, 11, 12));
    EXPECT_THAT(Outcomes([&] { return bot(1, false)->level; }), ElementsAre(1, 2, 3));
    EXPECT_THAT(Outcomes([&] { return bot(32, false)->level; }), ElementsAre(29, 30));
    EXPECT_THAT(Outcomes([&] { return bot(5, false)->aiLevel; }), ElementsAre(1, 2, 3));
    // The set is sorted, so its last element is the highest level drawn.
    EXPECT_EQ(*Outcomes([&] { return bot(5, true)->aiLevel; }).rbegin(), 8);
    EXPECT_EQ(bot(5, true)->userId, -4);
    EXPECT_EQ(bot(5, true)->username, "Ann");
}

TEST_F(LobbyBotTest, APlayerTurnedIntoABotKeepsItsItemsInFront) {
    const auto player = std::make_shared<PlayerData>();
    player->characterId = 1;
    player->items.push_back({.item = 14, .count = 1});
    // The same object comes back, changed in place. Its own item stays first and two drawn ones
    // follow, which makes three.
    EXPECT_EQ(LobbyBot::CreateBot(player, 2, 5), player);
    EXPECT_TRUE(player->isBot);
    ASSERT_EQ(player->items.size(), 3u);
    EXPECT_EQ(player->items[0].item, 14);
}

} // namespace
} // namespace GameSimulation::Core::Lobby
