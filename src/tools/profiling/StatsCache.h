#pragma once

#include "messages/serverProtocol.pb.h"

#include <cstdint>
#include <map>
#include <string>

namespace GameSimulation {

/// A server host's counters, which the host and its lobby fill in.
class StatsCache {
public:
    using Stat = ::GameCore::Net::Rest::Server::Game::Stat;

    std::int32_t currentPlayers = 0;
    std::int32_t currentRooms = 0;
    std::int32_t maniacsInLobby = 0;
    std::int32_t survivorsInLobby = 0;
    std::int32_t activeBots = 0;
    std::int32_t leaverBots = 0;
    std::int32_t roomsWithAnyBots = 0;
    std::int32_t astarPathsRequests = 0;
    std::int32_t astarPathsCalculated = 0;
    float astarLastPathCalcMS = 0;
    std::int32_t astarBotsReceivedPaths = 0;

    /// The counters as a text; the arguments are the lobby's.
    std::string
    Log(std::int32_t joined, std::int32_t added, std::int32_t requested, std::int32_t inLobby) const;
    /// The counters that the backend knows, each divided by `count`, which is at least 1.
    std::map<Stat, std::int32_t> Export(std::int32_t count) const;
};

} // namespace GameSimulation
