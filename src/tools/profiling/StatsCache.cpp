/*
 * Turns the counters of a server host into a text of six lines and into a map of rounded
 * quotients. Both functions only read the counters and reset nothing, so a second call reports the
 * same values again unless they were changed in between.
 */
#include "tools/profiling/StatsCache.h"

#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"

#include <cmath>

namespace GameSimulation {
namespace {

constexpr std::int32_t PlayersPerRoom = 5;

/// Rounds half to even.
std::int32_t Round(float value) { return Engine::Truncate(std::nearbyint(value)); }

} // namespace

std::string
StatsCache::Log(std::int32_t joined, std::int32_t added, std::int32_t requested, std::int32_t inLobby) const {
    using Engine::Format;
    // Real players are what remains after bots and leavers, so currentPlayers has to include both.
    // With 3 rooms, 12 players, 4 bots and 1 leaver, this prints 12/15 and 7/4/1.
    return Format("Active game rooms: {0}. With bots: {1}.\n", currentRooms, roomsWithAnyBots) +
        Format("Active players: {0}/{1}.\n", currentPlayers, currentRooms * PlayersPerRoom) +
        Format("Real/Bot/Leaver: {0}/{1}/{2}.\n",
               currentPlayers - activeBots - leaverBots,
               activeBots,
               leaverBots) +
        Format("Lobby players: {0}. Maniacs/Survivors: {1}/{2}.\n",
               maniacsInLobby + survivorsInLobby,
               maniacsInLobby,
               survivorsInLobby) +
        Format("Joined: {0}. Added: {1}. Requested: {2}. In lobby: {3}.\n",
               joined,
               added,
               requested,
               inLobby) +
        Format("Astar - pathRequests: {0}, pathCalculated: {1}, botsReceivedPaths: {2}, lastPathCalcMS: {3}.",
               astarPathsRequests,
               astarPathsCalculated,
               astarBotsReceivedPaths,
               astarLastPathCalcMS);
}

std::map<StatsCache::Stat, std::int32_t> StatsCache::Export(std::int32_t count) const {
    using ::GameCore::Net::Rest::Server::Game;
    // Divides as float, since an integer division would cut the fraction off before Round sees it.
    // For a count of 2, a counter of 5 gives 2.5 and exports 2, 7 gives 3.5 and exports 4, and 1
    // exports 0.
    const auto perCount = [count](std::int32_t counter) {
        return Round(static_cast<float>(counter) / static_cast<float>(count));
    };
    return {
        {Game::CurrentPlayers, perCount(currentPlayers)},
        {Game::CurrentRooms, perCount(currentRooms)},
        {Game::ManiacsInLobby, perCount(maniacsInLobby)},
        {Game::SurvivorsInLobby, perCount(survivorsInLobby)},
        {Game::ActiveBots, perCount(activeBots)},
        {Game::ActiveBotsRooms, perCount(roomsWithAnyBots)},
    };
}

} // namespace GameSimulation
