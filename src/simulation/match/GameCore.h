#pragma once

#include "simulation/match/EndGameReason.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

#include <cstdint>
#include <map>
#include <memory>
#include <vector>

namespace Events {
class EndGameMessage;
}
namespace GameCore::Common::Game {
class SurvivorTransitions;
}
namespace google::protobuf {
class Message;
}

namespace GameSimulation::Core {

/// The authoritative match: the level on which the rules run. It ends for each human player separately, and
/// keeps ticking until it is disposed. `Engine::Make` makes it.
class GameCore final : public ::GameCore::Common::Game::Level {
public:
    using PlayerObject = ::GameCore::Data::PlayerObject;
    using RemoteInput = ::GameCore::Common::Game::Multiplayer::RemoteInput;
    using UpdateStatesContext = ::GameCore::Common::Game::Multiplayer::UpdateStatesContext;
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
    // These two end a player's match, as a loss unless it is decided. An unknown player is ignored.
    void ForceEndGame(std::int32_t actorNr);
    void Disconnect(std::int64_t userId); ///< also ignores a player who is dead or has escaped
    bool CheckPlayerCanJoin(std::int64_t userId) const;

    // For a host whose players are remote. An unknown actor is ignored.

    /// Returns what applies that actor's inputs; null for an unknown one, and unless the match is running.
    RemoteInput* InputOf(std::int32_t actorNr);
    /// Sends the actor the start message and the running uses, and accepts its move inputs from 1 again.
    void TryRejoin(std::int32_t actorNr);
    /// Has all states sent to the actor again, and the running uses.
    void ForceUpdate(std::int32_t actorNr);
    /// Makes the context whose passes the host runs; its messages go to the host. Without one, no update or
    /// event is sent.
    UpdateStatesContext& InstallUpdateContext();
    /// Sends the message to one actor, or to all for the target 0.
    void
    BroadcastEvent(std::uint8_t eventCode, const google::protobuf::Message& message, std::int32_t target);

    /// Dazzles the maniac again and again, so that the effect can be looked at.
    Engine::Routine FlashlightTest();

    bool isServer() const override { return true; }
    /// Ends the match, and forgets its objects. They are disposed with it.
    void Reset();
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
    void EndWhen(const ICell<bool>& condition, PlayerObject& player, float delay);
    void Step(float delta);

    Engine::Routine EndGameCoro(PlayerObject* player, float delay);
    /// As a loss, unless the match is decided for the player.
    void EndNow(PlayerObject& player);
    void OnResultAccepted(const Events::EndGameMessage& message);
    PlayerObject* FindUser(std::int64_t userId) const;
    PlayerObject* FindActor(std::int32_t actorNr) const;
    void SendRunningUses(const PlayerObject& receiver);
    void SendUpdate(const Events::UpdateStateMessage& message, std::int32_t actorNr);

    ::GameCore::Data::LevelData levelData;
    std::vector<std::unique_ptr<::GameCore::Common::Game::SurvivorTransitions>> survivorTransitions;
    std::unique_ptr<::GameCore::Common::Game::LevelSteps> levelSteps;
    std::vector<Events::EndGameMessage> acceptedDuringTick;
    std::unique_ptr<UpdateStatesContext> updateContext;
    std::map<std::int16_t, std::unique_ptr<RemoteInput>> remoteInputs; ///< by instance id
    bool started = false;
    bool ticking = false;
};

} // namespace GameSimulation::Core
