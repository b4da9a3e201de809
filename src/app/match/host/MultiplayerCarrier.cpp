/*
 * Forwards the commands of the screens to the connection component that it adds to its own object,
 * and keeps the lobby's slots. `Connect` has to come first, since `JoinLobby` returns early
 * without a connection and then creates no slots. The connection seats players through `FillSlot`.
 * `Disconnect` undoes both steps and may be called at any time.
 */
#include "app/match/host/MultiplayerCarrier.h"

#include "app/common/flow/StateMachine.h"
#include "app/match/host/OfflineMultiplayer.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/match/PlayerData.h"
#include "simulation/players/PlayerObject.h"
#include "tools/Extensions.h"

#include <algorithm>
#include <utility>

namespace GameCore {
namespace {

constexpr int SurvivorSlots = 4;

Engine::Handle<MultiplayerCarrier> currentCarrier;

} // namespace

const Engine::FieldTable MultiplayerCarrier::fields =
    Engine::Describe<MultiplayerCarrier>("MultiplayerCarrier");

Engine::Handle<MultiplayerCarrier> MultiplayerCarrier::instance() { return currentCarrier; }

void MultiplayerCarrier::onCreate() { currentCarrier = this; }

void MultiplayerCarrier::Connect(std::int64_t userId) {
    // `multiplayer` is assigned before `Connect` runs, because that call sends `connectedStream`,
    // and a listener that joins the lobby right away must find the connection.
    multiplayer = object()->Add<OfflineMultiplayer>(*this);
    multiplayer->Connect(userId);
}

void MultiplayerCarrier::JoinLobby(const LobbyTicket& ticket) {
    if (!multiplayer) return;
    for (int id = 0; id <= SurvivorSlots; ++id)
        slots.Add(
            std::make_shared<PlayerSlot>(id, id < SurvivorSlots ? Data::Role::Survivor : Data::Role::Maniac));
    multiplayer->JoinLobby(ticket);
}

void MultiplayerCarrier::LeaveRoom() {
    if (multiplayer) multiplayer->LeaveRoom();
}

void MultiplayerCarrier::ForceStartGame() {
    if (multiplayer) multiplayer->ForceStartGame();
}

void MultiplayerCarrier::StartGame() {
    if (multiplayer) multiplayer->StartGame();
}

void MultiplayerCarrier::PlayerReady() {
    if (multiplayer) multiplayer->PlayerReady();
}

void MultiplayerCarrier::EndGame() {
    if (multiplayer) multiplayer->EndGame();
}

void MultiplayerCarrier::Disconnect() {
    slots.Clear();
    // Emptying the member first means that a nested call finds no connection, so the teardown runs
    // once. The change of state below happens in either case.
    if (const auto connection = std::exchange(multiplayer, nullptr)) connection->Disconnect();
    StateMachine::State(GameState::CharacterSelection);
}

void MultiplayerCarrier::FillSlot(const std::shared_ptr<Data::PlayerData>& player) {
    if (SlotOf(player->userId)) return;
    // If the role has no free slot, the player is left out without notice.
    const auto isFree = [&](const auto& place) { return !place->value() && place->role == player->role(); };
    if (const auto place = Tools::Extensions::FirstMatch(slots, isFree)) place->value(player);
}

void MultiplayerCarrier::FreeSlot(std::int64_t userId) {
    // The slot stays in the list with its id and role, so `FillSlot` can use it again.
    if (const auto place = SlotOf(userId)) place->value(nullptr);
}

std::shared_ptr<PlayerSlot> MultiplayerCarrier::SlotOf(std::int64_t userId) const {
    return Tools::Extensions::FirstMatch(
        slots, [userId](const auto& place) { return place->value() && place->value()->userId == userId; });
}

void MultiplayerCarrier::SendInput(const Common::Game::Multiplayer::PlayerRelay::Sender& send) {
    if (const Data::PlayerObject* const me = LevelController::me()) me->playerRelay->SendInput(send);
}

int MultiplayerCarrier::total() const {
    return static_cast<int>(
        std::ranges::count_if(slots, [](const auto& place) { return place->value() != nullptr; }));
}

const ICell<bool>& MultiplayerCarrier::badConnection() const { return multiplayer->badConnection(); }

bool MultiplayerCarrier::isReporting() const { return multiplayer && multiplayer->isReporting(); }

} // namespace GameCore
