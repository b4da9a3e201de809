#pragma once

#include "simulation/match/EndGameReason.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Events {
class EndGameMessage;
}
namespace GameCore::Common::Game {
class SurvivorTransitions;
}

namespace GameSimulation::Core {

/// The authoritative match: the level on which the rules run. It ends for each human player separately, and
/// keeps ticking until it is disposed. `Engine::Make` makes it.
class GameCore final : public ::GameCore::Common::Game::Level {
public:
    using PlayerObject = ::GameCore::Data::PlayerObject;
    using Users = std::vector<std::shared_ptr<::GameCore::Data::PlayerData>>;

    static constexpr float SurvivorStartTime = 3;
    static constexpr float ManiacStartTime = 5;

    /// The host must live until the match is disposed.
    GameCore(::GameCore::Multiplayer::IGameHost& host, ::GameCore::Data::LevelData map);
    ~GameCore() override;

    /// Creates the players and map objects, and binds the rules. Throws, and changes nothing, if the map has
    /// too few spawn points for the users.
    void Start(const Users& users, std::int32_t clientSendRate);
    bool Started() const { return started; }
    /// Advances the match by the time since the last tick.
    void Tick();

    /// Scores the player's match and reports it to the host, once. A bot's isn't reported.
    void EndGame(PlayerObject& player, bool win, EndGameReason reason, bool force);
    // These two end a player's match as a loss. An unknown player is ignored.
    void ForceEndGame(std::int32_t actorNr);
    void Disconnect(std::int64_t userId); ///< also ignores a player who is dead or has escaped
    bool CheckPlayerCanJoin(std::int64_t userId) const;

    bool isServer() const override { return true; }
    void Dispose() override;

    EmptyStream LevelReady;
    /// Sends once the host has accepted a player's result. It never sends during a tick, so that a listener
    /// may dispose the match.
    Stream<Events::EndGameMessage> OfflineGameEnded;
    Cell<float> SurvivorStartTimer{SurvivorStartTime}; ///< seconds until they may act; ends a little below 0
    Cell<float> ManiacStartTimer{ManiacStartTime};

private:
    void InitLogger();
    void InitPlayer(PlayerObject& player);
    void InitManiac(PlayerObject& player);
    void InitFootsteps();
    void InitWinLooseCondition(PlayerObject& player);
    void EndWhen(const ICell<bool>& condition, PlayerObject& player, EndGameReason reason, float delay);
    void Step(float delta);

    Engine::Routine EndGameCoro(PlayerObject* player, bool win, EndGameReason reason, float delay);
    void OnResultAccepted(const Events::EndGameMessage& message);
    PlayerObject* FindUser(std::int64_t userId) const;

    ::GameCore::Data::LevelData levelData;
    std::vector<std::unique_ptr<::GameCore::Common::Game::SurvivorTransitions>> survivorTransitions;
    std::unique_ptr<::GameCore::Common::Game::LevelSteps> levelSteps;
    std::vector<Events::EndGameMessage> acceptedDuringTick;
    bool started = false;
    bool ticking = false;
};

} // namespace GameSimulation::Core
