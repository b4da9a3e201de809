#pragma once

#include "config/Map.h"
#include "simulation/lobby/LobbyGroup.h"
#include "simulation/lobby/LobbyMessenger.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Events {
class PingMonitor;
}
namespace GameSimulation {
class StatsCache;
}

namespace GameSimulation::Core::Lobby {

/// A server's matchmaking: it gathers players of similar rating into groups of one maniac and four survivors,
/// and seats each complete group in a new room. The host calls it, and ticks its timer, on one thread.
class Lobby final : private ILobby {
public:
    using PlayerData = ::GameCore::Data::PlayerData;
    using TextSink = std::function<void(const std::string&)>;

    struct Options {
        std::vector<::GameCore::Data::Maps::Map> availableMaps;
        std::vector<std::string> nicknames; ///< for bots
        /// A group that has waited in vain is filled with bots if it has more players than this.
        std::size_t AllowBotsAfter = 0;
        TextSink trace{};
        TextSink warn{};
    };

    /// The host and the timer outlive the lobby.
    Lobby(
        ::GameCore::Multiplayer::IGameHost& gameHost,
        ::GameCore::Tools::GameTimer& gameTimer,
        Options settings);

    /// Refuses new players from now on.
    void DisableLobby();
    /// Ignores a user who is in the lobby already.
    void AddPlayer(const std::shared_ptr<PlayerData>& player);
    /// Sends no message. A closed group keeps the player's seat.
    void RemovePlayer(std::int64_t userId);
    /// Removes the player and confirms that, unless its group is closed. The report may be null.
    void TryLeave(std::int64_t userId, const Events::PingMonitor* pingMonitor);
    /// Completes the user's group with bots at once.
    void FillRoom(std::int64_t userId);

    void FillStats(StatsCache& stats) const;
    std::string GetInfo() const;

private:
    struct LobbyPlayer {
        std::shared_ptr<PlayerData> Player;
        LobbyGroup* group; ///< removes its members before it is disposed
    };

    ::GameCore::Tools::GameTimer& Timer() const override { return timer; }
    void JoinPlayersToRoom(LobbyGroup& group, bool forceBots) override;
    void StartGame(LobbyGroup& group) override;
    void AcknowledgePlayers(const LobbyGroup& group) override { messenger.SendRoster(group); }
    void RemoveGroupFromQueue(const LobbyGroup& group) override;

    LobbyGroup& OpenGroup(std::int32_t rating);
    void AddBotsInLobbyGroup(LobbyGroup& group);
    void SwitchToOffline(LobbyGroup& group);
    Room& OpenRoom();
    void DisposeGroup(LobbyGroup& group);
    void Delete(const PlayerData& player);
    std::int32_t CountPlayers(::GameCore::Data::Role role) const;
    void Write(const TextSink& sink, std::string_view what, const auto& id) const;

    ::GameCore::Tools::GameTimer& timer;
    const LobbyMessenger messenger;
    const Options options;
    bool enabled = true;
    std::map<std::int64_t, LobbyPlayer> players; ///< by user id
    /// Includes the closed and emptied ones, which still tick.
    std::vector<std::shared_ptr<LobbyGroup>> lobbyGroups;
    std::vector<LobbyGroup*> queueOfLobbyGroups; ///< the open ones, oldest first
    std::vector<std::shared_ptr<Room>> rooms;    ///< kept alive for the simulations that restore them
};

} // namespace GameSimulation::Core::Lobby
