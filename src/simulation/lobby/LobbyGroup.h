#pragma once

#include "config/Role.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/lobby/ILobby.h"
#include "simulation/lobby/LobbyParameters.h"
#include "simulation/match/PlayerData.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace GameSimulation::Core::Lobby {

/// Players of similar rating who wait for a match together. The longer it waits, the more ratings it accepts.
/// Its lobby owns it by shared pointer.
class LobbyGroup : public std::enable_shared_from_this<LobbyGroup> {
public:
    using PlayerData = ::GameCore::Data::PlayerData;
    using Members = std::vector<std::shared_ptr<PlayerData>>;

    /// Ticks with the lobby's timer until it is disposed.
    LobbyGroup(ILobby& owner, std::int32_t rating);

    const std::string Guid;
    const std::int32_t BaseParameterForSearch; ///< the rating of the player who opened it
    bool IsStartGame = false;                  ///< closed: nobody can leave

    const Members& Players() const { return members; } ///< in the order of their joining
    bool HasSlot(::GameCore::Data::Role role) const;
    bool IsFilled() const;
    bool Accepts(const PlayerData& player) const;

    void AddPlayer(std::shared_ptr<PlayerData> player);
    /// A group whose last member leaves is taken out of the queue.
    void RemovePlayer(std::int64_t userId);
    void Dispose() { connections.Dispose(); }

private:
    void TimerTick(float deltaTime);
    void Wait(float deltaTime);
    void SetRangeOfParameterForSearch();

    ILobby& lobby;
    Members members;
    std::int32_t lowestRating;
    std::int32_t highestRating;
    float waitingTime = LobbyParameters::WaitingTime; ///< left
    float currentTimeBeforeExpandSearchRange = 0;
    float currentTimeToSendMessages = 0;
    float currentTimeToStartGame = 0;
    bool countOfPlayersHasChanged = false;
    Quillmoss::ConnectionCollector connections;
};

} // namespace GameSimulation::Core::Lobby
