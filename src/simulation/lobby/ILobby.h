#pragma once

namespace GameCore::Tools {
class GameTimer;
}

namespace GameSimulation::Core::Lobby {

class LobbyGroup;

/// What a group needs from its lobby.
class ILobby {
public:
    virtual ~ILobby() = default;

    virtual ::GameCore::Tools::GameTimer& Timer() const = 0;
    /// Closes the group. One that isn't full is filled with bots, or sent offline and disposed.
    virtual void JoinPlayersToRoom(LobbyGroup& group, bool forceBots) = 0;
    /// Seats the members in a new room, and disposes the group.
    virtual void StartGame(LobbyGroup& group) = 0;
    /// Sends the members their roster.
    virtual void AcknowledgePlayers(const LobbyGroup& group) = 0;
    virtual void RemoveGroupFromQueue(const LobbyGroup& group) = 0;
};

} // namespace GameSimulation::Core::Lobby
