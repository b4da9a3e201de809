/*
 * Hosts a match from the lobby to the rewards. `JoinLobby` creates the room, and `JoinCoro` has it
 * filled, asks the backend for the start and calls `StartGame`. From then on `onFrame` ticks the
 * simulation, `ForwardInputs` brings it the player's inputs, and `OnEventCall` passes the events
 * of `gameHost` to the `LevelController`. The match ends in `EndCoro`, or early in `GiveUp`, which
 * comes back to `Disconnect` through the carrier.
 */
#include "app/match/host/OfflineMultiplayer.h"

#include "app/common/flow/ActionQueueController.h"
#include "app/common/flow/SettingsController.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/host/LevelFiles.h"
#include "app/match/host/MatchChoices.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/lobby/UILobby.h"
#include "app/match/rewards/UIRewards.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/MatchScene.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "engine/core/Log.h"
#include "engine/core/Resources.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/widgets/Button.h"
#include "messages/Encoding.h"
#include "messages/events.pb.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/match/PlayerData.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

#include <utility>

namespace GameCore {
namespace {

constexpr float FullRoomSeconds = 2;
// Counted in frame time from the request to the backend, not from the joining of the lobby.
constexpr float StartTimeoutSeconds = 4;
constexpr float UserInfoPollSeconds = 0.1f;
constexpr float SEND_RATE = 50;        // seconds of match time
constexpr float TimeToDisconnect = 10; // seconds in the background

} // namespace

void OfflineMultiplayer::Connect(std::int64_t) {
    gameHost.resultRefused.Listen([this] { Fail(); }).AddTo(connections);
    gameHost.OnEventCall.Listen(std::bind_front(&OfflineMultiplayer::OnEventCall, this)).AddTo(connections);
    // Sent last, so that both subscriptions exist if a listener joins the lobby within this call.
    carrier.connectedStream.Send();
}

void OfflineMultiplayer::JoinLobby(const LobbyTicket& ticket) {
    Data::Config::OfflineUserId = ticket.userId;
    GameSimulation::Core::Simulation::Init(Engine::Resources::LoadText("config/ai").value());
    currentPlayer = MatchChoices::LocalPlayer(ticket);

    // With `mapDebug` at 3, map 3 is played and `ChooseMap` isn't called, so no map is marked as
    // played.
    const Data::Maps::Map map = mapDebug != 0 ? Data::Maps::Map{mapDebug} : MatchChoices::ChooseMap();
    StateMachine::currentMap = static_cast<int>(map);
    simulation.CreateOfflineRoom(map);
    Run(JoinCoro(map));
}

Engine::Routine OfflineMultiplayer::JoinCoro(Data::Maps::Map map) {
    // The filler gets its own entry in `routines`, so `Disconnect` stops it along with this
    // routine, which waits for it.
    co_yield Run(roomFiller.Fill(currentPlayer));
    co_yield Engine::Seconds{FullRoomSeconds};

    RequestStart(map);
    float timeout = StartTimeoutSeconds;
    // `startAnswer` stays empty until the callback of `RequestStart` sets it. A refusal therefore
    // ends the wait as early as an acceptance does.
    while (!startAnswer && timeout > 0) {
        co_yield Engine::EndOfFrame{};
        timeout -= clock().frameTime();
    }
    // Time left over means that the loop ended on an answer, so the optional may be read. An
    // answer that comes in the very frame that uses up the time counts as a timeout.
    if (timeout > 0 && *startAnswer) {
        StartGame();
    } else {
        Engine::LogError("Timeout creating offline game");
        Fail();
    }
}

void OfflineMultiplayer::RequestStart(Data::Maps::Map map) {
    UI::UILobby::instance()->BtnBack->object()->active(false);
    // Not the seat's user id: an expired session may have ended in another account meanwhile.
    const std::int64_t userId = Data::Profile::Current().UserId().value();
    gameHost.SendStartMatch(
        static_cast<int>(map), {{userId, currentPlayer->characterId}}, [this](bool success) {
            startAnswer = success;
        });
}

void OfflineMultiplayer::StartGame() {
    // Does nothing while seats are free or once there is a level, so a repeated call doesn't
    // prepare the match twice.
    if (simulation.CheckRoom() && !level()) Attempt([this] { PrepareMatch(); });
}

void OfflineMultiplayer::PrepareMatch() {
    Data::Config::BotsOff = !SettingsController::isBotsOn();
    // Needs the room that `JoinLobby` has created, because the optional map is read without a
    // check.
    const std::string_view map = *simulation.Map();
    const std::string graph = LevelFiles::LoadPathfindingGraph(map);
    const std::string settings = LevelFiles::LoadPathfindingSettings(map);
    // `botsOn` is true whatever the player has set. The setting travels in `BotsOff` instead,
    // which has to be written before this call.
    simulation.StartGame(
        Data::LevelData::FromJson(LevelFiles::LoadLevelData(map)),
        {.botsOn = true, .pathfindingGraph = graph, .pathfindingSettings = settings, .doProfiling = true});

    simulation.LevelReady.Listen([this] { LevelController::instance()->Init(level()); }).AddTo(connections);
    const auto handOver = [this](const Events::EndGameMessage& message) { Run(EndCoro(message)); };
    simulation.OfflineGameEnded().Listen(handOver).AddTo(connections);
    // Runs on the simulation's scheduler and isn't listed in `routines`, so it waits in match time
    // and depends on the simulation, not on `Run`.
    simulation.StartCoroutine(ForwardInputs());
    MatchScene::InitGame();
}

void OfflineMultiplayer::PlayerReady() {
    simulation.PlayerReady(currentPlayer->actorNr);
    Attempt([this] { simulation.StartGame(0); });
}

// After a throw, `Fail` has already disconnected by the time this returns. Callers should
// therefore have nothing left to do with the match, and keep this call as their last step.
void OfflineMultiplayer::Attempt(const std::function<void()>& step) {
    try {
        step();
    } catch (const std::exception&) {
        Engine::LogCurrentException("The start of the match");
        Fail();
    }
}

Engine::Routine OfflineMultiplayer::ForwardInputs() {
    while (true) {
        // Without a local player this call does nothing, and the loop simply tries again in the
        // next round.
        MultiplayerCarrier::SendInput([this](std::uint8_t, const auto& input, std::int32_t actorNr, bool) {
            SendInputAction(input, actorNr);
        });
        co_yield simulation.Scheduler()->WaitSeconds(SEND_RATE);
    }
}

void OfflineMultiplayer::SendInputAction(const google::protobuf::Message& input, std::int32_t actorNr) {
    // The concrete message type selects the simulation's method. Other types are dropped.
    if (const auto* const move = dynamic_cast<const Events::MoveInput*>(&input)) {
        simulation.GameMoveInput(actorNr, *move);
    } else if (const auto* const use = dynamic_cast<const Events::UseAbilityInput*>(&input)) {
        simulation.GameUseAbilityInput(actorNr, *use);
    } else if (const auto* const cancel = dynamic_cast<const Events::CancelAbilityInput*>(&input)) {
        simulation.GameCancelAbilityInput(actorNr, *cancel);
    }
}

void OfflineMultiplayer::OnEventCall(std::uint8_t code, const std::string& content) {
    using namespace Multiplayer::PhotonMessage;
    if (code == GAME_START) {
        Attempt([&] {
            LevelController::instance()->Follow(Messages::Parse<Events::StartGameMessage>(content), gameHost);
        });
    } else if (code == GAME_UPDATE_STATE && LevelController::level()) {
        LevelController::level()->ApplyUpdate(Messages::Parse<Events::UpdateStateMessage>(content));
    } else if (code == GAME_END) {
        Run(EndCoro(Messages::Parse<Events::EndGameMessage>(content)));
    }
}

void OfflineMultiplayer::LeaveRoom() {
    // There is no player before `JoinLobby`, and so no seat to leave.
    if (currentPlayer) simulation.LeaveRoom(currentPlayer->userId);
}

void OfflineMultiplayer::EndGame() { simulation.PlayerEndGame(currentPlayer->actorNr); }

// Starts before the backend's answer is synced, so that the rewards can note what the profile had.
Engine::Routine OfflineMultiplayer::EndCoro(Events::EndGameMessage message) {
    UI::UIRewards::instance()->Prepare(currentPlayer->characterId);
    const Net::Rest::Request userInfo = Net::Rest::RestClient::Inst().CallUserInfo();
    // A disposed request ends the wait too, so the match still gets its ending. Whether the answer
    // was a success isn't checked here.
    while (!userInfo->IsDone() && !userInfo->Disposed()) {
        co_yield Engine::Seconds{UserInfoPollSeconds};
    }
    LevelController::instance()->End(message);
}

void OfflineMultiplayer::onPause() {
    // Chosen at the moment of the pause: if the level appears during the countdown, the notice
    // still speaks of the search.
    const char* const notice = level() ? "Background_MatchEnded" : "Background_SearchEnded";
    backgroundCountdown = Run(CountdownToDisconnect(notice));
}

void OfflineMultiplayer::onResume() { Engine::Stop(backgroundCountdown); }

Engine::Routine OfflineMultiplayer::CountdownToDisconnect(std::string notice) {
    co_yield Engine::Seconds{TimeToDisconnect};
    const auto driver = LevelController::instance();
    if (driver && driver->SkipAdvert()) co_return;
    if (LevelController::isDecided()) co_return; // it ends in a moment, with its rewards
    // This stops the very routine that is running, since it is listed in `routines`. Nothing below
    // may yield, or the rest would not be resumed.
    GiveUp();
    UI::PopupManager::Instance()->InitializeSimpleDialog(
        UI::PopupType::SimpleDialog, {.description = UI::UII2Localize::GetLocalization(notice)});
}

void OfflineMultiplayer::GiveUp() {
    carrier.Disconnect();
    ActionQueueController::Inst().Unlock();
}

void OfflineMultiplayer::Fail() {
    // Comes first, so that the dialog opens after the change to the character screen.
    GiveUp();
    UI::PopupManager::Instance()->InitializeErrorDialog(UI::PopupType::Error);
}

void OfflineMultiplayer::Disconnect() {
    // The list is taken out of the member before the loop, so stopping a routine can't change what
    // is being iterated. Routines and subscriptions end first, and the `LevelController` is reset
    // while the simulation still has its level.
    for (const auto& routine : std::exchange(routines, {})) Engine::Stop(routine);
    connections.Dispose();
    LevelController::Reset();
    UI::UIRewards::instance()->Abandon();
    simulation.Dispose();
    enabled(false);
    Destroy();
}

std::shared_ptr<Engine::RunningRoutine> OfflineMultiplayer::Run(Engine::Routine routine) {
    const auto running = Engine::Start(this, std::move(routine));
    // Finished routines stay listed too, until `Disconnect` empties the list.
    routines.push_back(running);
    return running;
}

} // namespace GameCore
