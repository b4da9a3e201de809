#pragma once

#include "config/Map.h"
#include "config/Role.h"
#include "reactive/streams/Stream.h"
#include "simulation/fwd.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

namespace Events {
class EndGameMessage;
}
namespace GameCore::Tools {
class RoutineScheduler;
}

namespace GameSimulation::Core {

class GameCore;
class Room;

/// Everything a host does with one match, in this order: `Init`, a room, `JoinRoom` for each participant, the
/// two stages of `StartGame`, `Tick` once per frame, `Dispose`.
///
/// Operations do nothing, or return false, while the room or the match that they need doesn't exist.
class Simulation {
public:
    using PlayerData = ::GameCore::Data::PlayerData;

    struct GameOptions {
        bool botsOn = false;
        std::string_view pathfindingGraph{}; ///< these two are only read with `botsOn`
        std::string_view pathfindingSettings{};
        bool doProfiling = false;
        std::function<void()> fetchMessages{}; ///< called at the start of each tick
    };

    /// The host must outlive the simulation.
    explicit Simulation(::GameCore::Multiplayer::IGameHost& gameHost) : host(gameHost) {}
    ~Simulation() { Dispose(); }

    /// Loads the bot configuration, once per process.
    static void Init(std::string_view aiConfig);

    void CreateOfflineRoom(::GameCore::Data::Maps::Map map);
    bool RestoreRoom(std::string_view roomId);
    bool JoinRoom(std::shared_ptr<PlayerData> player);
    bool JoinRoom(std::string_view token, std::int32_t actorNr);
    void PlayerReady(std::int32_t actorNr);
    bool CheckRoom(::GameCore::Data::Role role) const; ///< whether that side has a free slot
    bool CheckRoom() const;                            ///< whether it is full and everybody is ready
    std::vector<std::shared_ptr<PlayerData>> GetPlayers() const;
    /// The name of the room's map, after which its level files are named.
    std::optional<std::string_view> Map() const;

    /// The first stage: makes the empty match.
    void StartGame(::GameCore::Data::LevelData levelData, GameOptions options);
    /// The second stage: starts it with the room's players, and sends `LevelReady`. Throws without a room or
    /// a match, and for a map with too few spawn points.
    void StartGame(std::int32_t clientSendRate);
    bool Started() const;
    void Tick();

    bool CheckPlayerCanJoin(std::int64_t userId) const;
    void LeaveRoom(std::int64_t userId);
    void PlayerEndGame(std::int32_t actorNr);

    // The host vouches for the actor number: an input acts on that player alone.
    void GameMoveInput(std::int32_t actorNr, const Events::MoveInput& input);
    void GameUseAbilityInput(std::int32_t actorNr, const Events::UseAbilityInput& input);
    void GameCancelAbilityInput(std::int32_t actorNr, const Events::CancelAbilityInput& input);
    void GameInpectPlayerInput(std::int32_t actorNr, const Events::InspectPlayerInput& input);
    void GameEmotionInput(std::int32_t actorNr, const Events::EmotionInput& input);
    void ForceUpdate(std::int32_t actorNr);

    /// Null before the first stage and after a reset. Whoever keeps it longer holds a disposed level.
    std::shared_ptr<::GameCore::Common::Game::Level> level() const;
    ::GameCore::Tools::RoutineScheduler* Scheduler() const;
    // These two throw without a match.
    void StartCoroutine(Engine::Routine routine);
    /// A listener may reset or destroy the simulation.
    Stream<Events::EndGameMessage>& OfflineGameEnded() const;

    /// Disposes the match and the room.
    void ResetGame();
    void Dispose();
    bool Disposed() const { return disposed; }

    EmptyStream LevelReady;

private:
    GameCore& RequireGame() const;
    void ApplyInput(std::int32_t actorNr, const auto& input);

    ::GameCore::Multiplayer::IGameHost& host;
    std::shared_ptr<Room> room;
    std::shared_ptr<GameCore> game;
    std::function<void()> fetchMessages;
    bool disposed = false;
    ConnectionCollector connections;
};

} // namespace GameSimulation::Core
