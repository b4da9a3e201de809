/*
 * Passes a host's calls on to the room and the match, and copes with either being absent. The
 * first StartGame builds and configures the match; the second connects LevelReady, then starts the
 * match with the room's players, and then the room. Each Tick lets the host fetch its messages
 * before the match advances, and player inputs go through ApplyInput to the input object of their
 * actor. ResetGame takes match and room apart again, after which new ones can be made.
 */
#include "simulation/match/Simulation.h"

#include "config/GameDataStorage.h"
#include "engine/core/Make.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/match/GameCore.h"
#include "simulation/network/RemoteInput.h"
#include "simulation/rooms/Room.h"
#include "tools/profiling/ProcessorProfiler.h"

#include <stdexcept>
#include <utility>

namespace GameSimulation::Core {

namespace Data = ::GameCore::Data;
namespace ProcessorProfiler = ::GameCore::Diagnostics::Profiler::ProcessorProfiler;
using ::GameCore::Common::Game::AStarCarrier;

void Simulation::Init(std::string_view aiConfig) { Data::GameDataStorage::Init(aiConfig); }

void Simulation::CreateOfflineRoom(Data::Maps::Map map) { room = Engine::Make<Room>(map); }

bool Simulation::RestoreRoom(std::string_view roomId) {
    // A failed lookup also replaces the room held so far with null.
    room = Room::GetRoomByRoomId(roomId);
    return room != nullptr;
}

bool Simulation::JoinRoom(std::shared_ptr<PlayerData> player) {
    return room && room->AddPlayer(std::move(player));
}

bool Simulation::JoinRoom(std::string_view token, std::int32_t actorNr) {
    return room && room->UseGameToken(token, actorNr);
}

void Simulation::PlayerReady(std::int32_t actorNr) {
    if (room) room->PlayerReady(actorNr);
}

bool Simulation::CheckRoom(Data::Role role) const { return room && room->HasSlot(role); }

bool Simulation::CheckRoom() const { return room && room->roomState() == RoomState::Ready; }

Room::Players Simulation::GetPlayers() const { return room ? room->players() : Room::Players(); }

std::optional<std::string_view> Simulation::Map() const {
    if (!room) return std::nullopt;
    return ToText(room->map);
}

void Simulation::StartGame(Data::LevelData levelData, GameOptions options) {
    // The match is set up through a local and stored last, so an exception on the way leaves the
    // current one in place.
    const auto made = Engine::Make<GameCore>(host, std::move(levelData));
    if (options.doProfiling) made->scheduler.Profiler = ProcessorProfiler::GetNewProfiler();
    made->BotsOn = options.botsOn;
    if (options.botsOn) {
        made->pathfinding = std::make_shared<AStarCarrier>(
            made->scheduler, options.pathfindingGraph, options.pathfindingSettings);
        // Has to follow the choice of the profiler above, so that scheduler and pathfinding report
        // to the same one.
        made->pathfinding->Profiler = made->scheduler.Profiler;
    }
    game = made;
    fetchMessages = std::move(options.fetchMessages);
}

void Simulation::StartGame(std::int32_t clientSendRate) {
    if (!room) throw std::logic_error("The simulation has no room");
    // The listener is attached before Start, since LevelReady may be raised during that call and
    // would otherwise be missed.
    RequireGame().LevelReady.Listen([this] { LevelReady.Send(); }).AddTo(connections);
    game->Start(room->players(), clientSendRate);
    // Comes last: if the match throws on starting, the room isn't started either.
    room->Start();
}

bool Simulation::Started() const { return game && game->Started(); }

void Simulation::Tick() {
    if (!game || game->Disposing()) return;
    // The tick may end with this simulation destroyed, so it works on copies.
    const auto ticked = game;
    const auto profiler = game->scheduler.Profiler;

    if (profiler) profiler->StartTick();
    if (profiler) profiler->Inputs.Start();
    // Messages are fetched before the match ticks, so that inputs delivered here count in this
    // frame.
    if (fetchMessages) fetchMessages();
    if (profiler) profiler->Inputs.Stop();
    ticked->Tick();
    if (profiler) profiler->EndTick();
}

bool Simulation::CheckPlayerCanJoin(std::int64_t userId) const {
    return game && game->CheckPlayerCanJoin(userId);
}

// Disconnects the user from the match; the room's own list of players isn't touched here.
void Simulation::LeaveRoom(std::int64_t userId) {
    if (game) game->Disconnect(userId);
}

void Simulation::PlayerEndGame(std::int32_t actorNr) {
    if (game) game->ForceEndGame(actorNr);
}

// An input is dropped silently if there is no match, or if the match has no input object for this
// actor.
void Simulation::ApplyInput(std::int32_t actorNr, const auto& input) {
    if (auto* const sender = game ? game->InputOf(actorNr) : nullptr) sender->Apply(input);
}

// This and the next four methods fix the message type, so that the ApplyInput template can stay in
// this file.
void Simulation::GameMoveInput(std::int32_t actorNr, const Events::MoveInput& input) {
    ApplyInput(actorNr, input);
}

void Simulation::GameUseAbilityInput(std::int32_t actorNr, const Events::UseAbilityInput& input) {
    ApplyInput(actorNr, input);
}

void Simulation::GameCancelAbilityInput(std::int32_t actorNr, const Events::CancelAbilityInput& input) {
    ApplyInput(actorNr, input);
}

void Simulation::GameInpectPlayerInput(std::int32_t actorNr, const Events::InspectPlayerInput& input) {
    ApplyInput(actorNr, input);
}

void Simulation::GameEmotionInput(std::int32_t actorNr, const Events::EmotionInput& input) {
    ApplyInput(actorNr, input);
}

void Simulation::ForceUpdate(std::int32_t actorNr) {
    if (game) game->ForceUpdate(actorNr);
}

std::shared_ptr<Data::Level> Simulation::level() const { return game; }

::GameCore::Tools::RoutineScheduler* Simulation::Scheduler() const {
    // Points into the match, so it must not be kept beyond a reset.
    return game ? &game->scheduler : nullptr;
}

void Simulation::StartCoroutine(Engine::Routine routine) {
    RequireGame().scheduler.StartCoroutine(std::move(routine));
}

// The stream is a member of the match, so the reference is valid only as long as the match lives.
Stream<Events::EndGameMessage>& Simulation::OfflineGameEnded() const {
    return RequireGame().OfflineGameEnded;
}

GameCore& Simulation::RequireGame() const {
    if (!game) throw std::logic_error("The simulation has no match");
    return *game;
}

// Each pointer is cleared before its object is disposed. Calls that come back during the disposal
// thus find no match or room and do nothing, and a nested reset doesn't dispose twice. The local
// keeps the object alive until its Dispose returns.
void Simulation::ResetGame() {
    if (const auto ended = std::exchange(game, nullptr)) ended->Dispose();
    if (const auto left = std::exchange(room, nullptr)) left->Dispose();
    connections.Dispose();
}

void Simulation::Dispose() {
    // Set first, so that whatever runs during the reset already sees Disposed() as true. The
    // destructor calls Dispose again, which then finds nothing left to reset.
    disposed = true;
    ResetGame();
}

} // namespace GameSimulation::Core
