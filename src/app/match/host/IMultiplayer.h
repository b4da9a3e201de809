#pragma once

#include "reactive/fwd.h"

#include <cstdint>

namespace GameCore {

struct LobbyTicket;

/// A match connection, from the lobby to the end of one match.
class IMultiplayer {
public:
    virtual ~IMultiplayer() = default;

    virtual void Connect(std::int64_t userId) = 0;
    virtual void JoinLobby(const LobbyTicket& ticket) = 0;
    /// The match drops the local player.
    virtual void LeaveRoom() = 0;
    /// Stops waiting for further players.
    virtual void ForceStartGame() = 0;
    /// Starts the match of a full lobby, unless it has started.
    virtual void StartGame() = 0;
    /// The client has loaded the map.
    virtual void PlayerReady() = 0;
    /// The local player quits the running match.
    virtual void EndGame() = 0;
    /// Tears the lobby or the match down, and destroys the connection.
    virtual void Disconnect() = 0;

    virtual const ICell<bool>& badConnection() const = 0;
    /// Whether the match has ended for the player, but the backend has yet to accept the result.
    virtual bool isReporting() const = 0;
};

} // namespace GameCore
