#pragma once

#include "app/match/host/GameHost.h"
#include "app/match/host/IMultiplayer.h"
#include "app/match/host/RoomFiller.h"
#include "engine/scene/SceneObject.h"
#include "reactive/cells/StaticCell.h"
#include "simulation/match/Simulation.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace GameCore {

/// Hosts one match on this device, with bots in the free seats. The views bind to the simulation's own level.
class OfflineMultiplayer final : public Engine::Component, public IMultiplayer {
public:
    /// The number of a map that is played in place of the chosen one; 0 for none.
    static inline int mapDebug = 0;

    /// The carrier is on the same object.
    explicit OfflineMultiplayer(MultiplayerCarrier& owner) : carrier(owner) {}

    void Connect(std::int64_t userId) override;
    void JoinLobby(const LobbyTicket& ticket) override;
    void LeaveRoom() override;
    void ForceStartGame() override { roomFiller.Hurry(); }
    void StartGame() override;
    void PlayerReady() override;
    void EndGame() override;
    void Disconnect() override;
    const ICell<bool>& badConnection() const override { return neverBad; }
    bool isReporting() const override { return gameHost.isReporting(); }

    /// Null until the backend has accepted the start.
    std::shared_ptr<Data::Level> level() const { return simulation.level(); }

private:
    void onFrame() override { simulation.Tick(); }
    void onPause() override;
    void onResume() override;

    Engine::Routine JoinCoro(Data::Maps::Map map);
    void RequestStart(Data::Maps::Map map);
    void PrepareMatch();
    /// Runs a step of the start. If it throws, that is logged and the match is given up.
    void Attempt(const std::function<void()>& step);

    Engine::Routine ForwardInputs();
    void SendInputAction(const google::protobuf::Message& input, std::int32_t actorNr);
    void OnEventCall(std::uint8_t code, const std::string& content);

    Engine::Routine EndCoro(Events::EndGameMessage message);
    /// The notice is the term of what the player reads afterwards.
    Engine::Routine CountdownToDisconnect(std::string notice);
    /// Returns to the character screen without rewards.
    void GiveUp();
    /// The same, with an error dialog.
    void Fail();
    /// Starts a routine that `Disconnect` stops.
    std::shared_ptr<Engine::RunningRoutine> Run(Engine::Routine routine);

    MultiplayerCarrier& carrier;
    GameHost gameHost;
    GameSimulation::Core::Simulation simulation{gameHost};
    RoomFiller roomFiller{simulation, carrier};
    StaticCell<bool> neverBad{false};
    std::shared_ptr<Data::PlayerData> currentPlayer;
    std::optional<bool> startAnswer;
    std::vector<std::shared_ptr<Engine::RunningRoutine>> routines;
    std::shared_ptr<Engine::RunningRoutine> backgroundCountdown;
    ConnectionCollector connections;
};

} // namespace GameCore
