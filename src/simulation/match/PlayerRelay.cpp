/*
 * Gathers the local player's actions between two sends and turns them into protobuf input
 * messages. The ability listeners that Start attaches, and AddInspectPlayerInput, each overwrite a
 * single pending slot, which SendInput empties behind a fresh move input. The messages of one
 * SendInput share an input number: NextMoveInput advances it and the others reuse it, so the move
 * has to be built first. Stop only halts the sending, while Dispose also ends the listeners.
 */
#include "simulation/match/PlayerRelay.h"

#include "messages/events.pb.h"
#include "reactive/operators/Map.h"
#include "simulation/events/PhotonMessage.h"
#include "simulation/gameplay/abilities/AbilityLog.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <utility>

namespace GameCore::Common::Game::Multiplayer {
namespace {

// In milliseconds, and inclusive: a round trip of 299 still counts as good, 300 doesn't.
constexpr std::uint32_t MaxGoodRtt = 299;

} // namespace

// RTT is declared before badConnection in the class and so is constructed first. Swapping the two
// would hand Map a cell that doesn't exist yet.
PlayerRelay::PlayerRelay(PlayerObject& owner)
    : badConnection(Map(RTT, [](std::uint32_t rtt) { return rtt > MaxGoodRtt; })), player(&owner) {}

void PlayerRelay::Start() {
    // A repeated call while running ends here, so that no ability event is heard twice. After Stop
    // the flag is false but the old listeners are still attached, which is why they are dropped
    // before new ones are added.
    if (std::exchange(isRunning, true)) return;
    connections.Dispose(); // of an earlier start
    const Abilities::PlayerAbilities& abilities = *player->playerAbilities;
    abilities.AbilityStartedWaitingForServerApproval
        .Listen(std::bind_front(&PlayerRelay::AddUseAbilityInput, this))
        .AddTo(connections);
    abilities.AbilityCanceledByPlayer.Listen(std::bind_front(&PlayerRelay::AddCancelAbilityInput, this))
        .AddTo(connections);
    player->level->UpdateApplied.Listen([this](std::uint32_t id) { lastUpdateId = id; }).AddTo(connections);
}

void PlayerRelay::Reset() { player->playerMovement->ForceUpdate(player->GetPosition()); }

void PlayerRelay::SendInput(const Sender& send) {
    using namespace ::GameCore::Multiplayer::PhotonMessage;
    if (!isRunning) return;
    const std::int32_t actorNr = player->playerData()->actorNr;
    // A lost move is made good by the next one, which carries the whole position again. The inputs
    // below are sent once, so they have to be reliable.
    send(PLAYER_MOVE_INPUT, NextMoveInput(), actorNr, false);
    // The exchange empties the slot, so a use goes out once. Of two uses between sends only the
    // later is left.
    if (const auto use = std::exchange(pendingUse, {})) {
        send(PLAYER_USE_ABILITY_INPUT, UseInput(*use), actorNr, true);
    }
    if (const auto use = std::exchange(pendingCancel, {})) {
        send(PLAYER_CANCEL_ABILITY_INPUT, CancelInput(*use), actorNr, true);
    }
    // The optional tells "nothing to send" apart from a target that is null, which still has to
    // reach the host.
    if (const auto targetId = std::exchange(pendingInspect, {})) {
        send(PLAYER_INSPECT_PLAYER_INPUT, InspectInput(*targetId), actorNr, true);
    }
}

Events::MoveInput PlayerRelay::NextMoveInput() {
    const Point position = player->playerMovement->localPosition().value();
    Events::MoveInput input;
    // The first move gets number 1. Start doesn't reset the counter, so numbers keep rising across
    // a restart.
    input.set_tickid(++lastSentInputId);
    input.set_lastupdateid(lastUpdateId);
    input.set_x(position.SerializeX());
    input.set_y(position.SerializeY());
    input.set_direction(player->playerMovement->localRotation().value());
    input.set_ping(static_cast<std::int32_t>(RTT.value()));
    return input;
}

Events::UseAbilityInput PlayerRelay::UseInput(const Use& use) const {
    Events::UseAbilityInput input;
    // The number of the move sent just before in the same SendInput, which ties the use to that
    // position.
    input.set_id(lastSentInputId);
    input.set_abilityid(use.abilityId);
    input.set_targetid(use.targetId);
    input.set_sourceid(use.sourceId);
    return input;
}

Events::CancelAbilityInput PlayerRelay::CancelInput(const Use& use) const {
    Events::CancelAbilityInput input;
    input.set_id(lastSentInputId);
    input.set_abilityid(use.abilityId);
    input.set_targetid(use.targetId);
    return input;
}

Events::InspectPlayerInput PlayerRelay::InspectInput(std::int32_t targetId) const {
    Events::InspectPlayerInput input;
    input.set_id(lastSentInputId);
    input.set_targetid(targetId);
    return input;
}

void PlayerRelay::AddUseAbilityInput(
    const Abilities::BaseAbility* ability, const GameInstance* target, const GameInstance* source) {
    Abilities::AbilityLog::Input(*player, "UseAbilityInput", ability, target, source);
    pendingUse = {ability->ability.id, IdOf(target), IdOf(source)};
}

void PlayerRelay::AddCancelAbilityInput(const Abilities::BaseAbility* ability, const GameInstance* target) {
    Abilities::AbilityLog::Input(*player, "CancelAbilityInput", ability, target);
    // The source keeps its default of 0, as CancelInput doesn't read it.
    pendingCancel = {ability->ability.id, IdOf(target)};
}

void PlayerRelay::AddInspectPlayerInput(const PlayerObject* inspected) { pendingInspect = IdOf(inspected); }

void PlayerRelay::AddEmotionInput(std::int32_t emotion) { player->ShowEmotion(emotion); }

void PlayerRelay::Dispose() {
    isRunning = false;
    connections.Dispose();
    RTT.Dispose();
}

} // namespace GameCore::Common::Game::Multiplayer
