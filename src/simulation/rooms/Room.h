#pragma once

#include "config/Map.h"
#include "simulation/match/PlayerData.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace GameSimulation::Core {

enum class RoomState { WaitingForJoin, WaitingForReady, Ready, Started };

/// The participants of one match. `Engine::Make` makes it; it can then be found by its id until it is
/// disposed or destroyed. Rooms and their registry are used by one thread.
class Room : public std::enable_shared_from_this<Room> {
public:
    using PlayerData = ::GameCore::Data::PlayerData;
    using Players = std::vector<std::shared_ptr<PlayerData>>;

    explicit Room(::GameCore::Data::Maps::Map playedMap);
    void Constructed();
    ~Room() { Dispose(); }

    /// Returns null when there is none.
    static std::shared_ptr<Room> GetRoomByRoomId(std::string_view roomId);
    // Counted over all live rooms of the process.
    static std::int32_t CountRooms(); ///< with more than one player
    static std::int32_t CountPlayersInRooms();
    static std::int32_t CountBotsInRooms();
    static std::int32_t CountLeaversInRooms();

    const std::string RoomId;
    ::GameCore::Data::Maps::Map map;

    const Players& players() const { return seated; }
    bool HasSlot(::GameCore::Data::Role role) const { return HasSlot(seated, role); }
    /// Whether these players leave a seat for that side.
    static bool HasSlot(const Players& team, ::GameCore::Data::Role role);
    bool IsFull() const;
    RoomState roomState() const;

    /// Returns false when the user is seated already, or its side is full.
    bool AddPlayer(std::shared_ptr<PlayerData> player);
    void RemovePlayer(std::int64_t userId);
    void PlayerReady(std::int32_t actorNr);

    /// Returns a secret with which the player can take its seat, as often as it reconnects.
    std::string GetGameToken(const PlayerData& player);
    bool UseGameToken(std::string_view token, std::int32_t actorNr);

    void Start() { started = true; }
    void Dispose();

private:
    PlayerData* FindUser(std::int64_t userId) const;

    Players seated;
    std::map<std::string, std::int64_t, std::less<>> userIdsByToken;
    bool started = false;
};

} // namespace GameSimulation::Core
