/*
 * Tests the log text and the exported averages of the statistics, both made from the counters that
 * the fixture sets.
 */
#include "tools/profiling/StatsCache.h"

#include <gmock/gmock.h>

namespace GameSimulation {
namespace {

using ::GameCore::Net::Rest::Server::Game;
using testing::ElementsAre;
using testing::Pair;

class StatsCacheTest : public testing::Test {
protected:
    StatsCacheTest() {
        stats.currentPlayers = 7;
        stats.currentRooms = 2;
        stats.maniacsInLobby = 5;
        stats.survivorsInLobby = 8;
        stats.activeBots = 3;
        stats.leaverBots = 1;
        stats.roomsWithAnyBots = 1;
        stats.astarPathsRequests = 30;
        stats.astarPathsCalculated = 20;
        stats.astarLastPathCalcMS = 1.5f;
        stats.astarBotsReceivedPaths = 10;
    }

    StatsCache stats;
};

TEST_F(StatsCacheTest, LogsAllCounters) {
    // The lobby total is the sum of both roles, 5 + 8 = 13. The four arguments differ, so that a
    // swap would show.
    EXPECT_EQ(
        stats.Log(41, 42, 43, 44),
        "Active game rooms: 2. With bots: 1.\n"
        "Active players: 7/10.\n"
        "Real/Bot/Leaver: 3/3/1.\n"
        "Lobby players: 13. Maniacs/Survivors: 5/8.\n"
        "Joined: 41. Added: 42. Requested: 43. In lobby: 44.\n"
        "Astar - pathRequests: 30, pathCalculated: 20, botsReceivedPaths: 10, lastPathCalcMS: 1.5.");
}

TEST_F(StatsCacheTest, ExportsAveragesWithHalvesToEven) {
    // Dividing by 2 gives 3.5, 1, 2.5, 4, 1.5 and 0.5, and halves go to the even neighbour: 4, 1,
    // 2, 4, 2 and 0.
    EXPECT_THAT(
        stats.Export(2),
        ElementsAre(
            Pair(Game::CurrentPlayers, 4),
            Pair(Game::CurrentRooms, 1),
            Pair(Game::ManiacsInLobby, 2),
            Pair(Game::SurvivorsInLobby, 4),
            Pair(Game::ActiveBots, 2),
            Pair(Game::ActiveBotsRooms, 0)));
}

} // namespace
} // namespace GameSimulation
