#pragma once

#include "simulation/fwd.h"

#include <cstdint>
#include <string>
#include <vector>

namespace GameSimulation::Core {
class Room;
}

namespace GameSimulation::Core::Lobby {

class LobbyGroup;

/// Writes the lobby's messages, and has the host deliver them by actor number.
class LobbyMessenger {
public:
    explicit LobbyMessenger(::GameCore::Multiplayer::IGameHost& host) : gameHost(host) {}

    void SendJoined(std::int32_t actorNr) const;
    void SendRoster(const LobbyGroup& group) const; ///< to its human members
    void SendSeat(std::int32_t actorNr, const Room& room, const std::string& token) const;
    void SendLeft(std::int32_t actorNr) const;
    // These two send players to play offline.
    void SendNoPlayersFound(const LobbyGroup& group) const;
    void SendHighPing(std::int32_t actorNr, std::int32_t averagePing) const;

private:
    void SendOffline(const std::vector<std::int32_t>& actors, const std::string& reason) const;

    ::GameCore::Multiplayer::IGameHost& gameHost;
};

} // namespace GameSimulation::Core::Lobby
