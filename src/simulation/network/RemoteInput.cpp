/*
 * Applies what a remote player asks for to that player's object in the host's match, after
 * checking each request against the current state. Moves pass a tick filter and a path predictor
 * before they set the position. Ability requests run through MayUse, TryUse and then Use or
 * Refuse, and answers go out as events through the update context. Use records the start point
 * from which later moves decide whether the player has walked away.
 */
#include "simulation/network/RemoteInput.h"

#include "messages/events.pb.h"
#include "simulation/events/GameEvents.h"
#include "simulation/gameplay/abilities/AbilityLog.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/network/AbilityEvents.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Multiplayer {

using Abilities::AbilityStates;
using Abilities::BaseAbility;
using Abilities::BaseItemAbility;

namespace {

// Measured from the point where the use began. A distance of exactly 0.75 doesn't cancel yet.
constexpr float JoystickCancelDistance = 0.75f;

} // namespace

// With the last tick at 0, an input with tick 1 passes the filter again. The predictor is replaced
// too, so that the old path can't influence the first new positions.
void RemoteInput::Restart() {
    player.lastHandledInput.value(0);
    predictor = {};
}

// Any move input ends idleness, even one that is then ignored because the start timer runs or its
// tick is old.
void RemoteInput::Apply(const Events::MoveInput& input) {
    player.IdleTime = 0;
    if (player.startTimer.value() > 0) return;
    // Runs before Move, so it judges the position left by earlier inputs: a step that crosses the
    // limit cancels the use at the next move input.
    CancelIfWalkedAway();
    // Drops repeated and late inputs but allows gaps: after tick 12, ticks 11 and 12 are skipped
    // and 14 is applied.
    if (input.tickid() > player.lastHandledInput.value()) Move(input);
}

void RemoteInput::CancelIfWalkedAway() {
    const Abilities::PlayerAbilities& abilities = *player.playerAbilities;
    BaseAbility* const current = abilities.CurrentAbility.value();
    const AbilityStates state = abilities.CurrentAbilityState.value();
    if (!current || (state != AbilityStates::Using && state != AbilityStates::Repeating)) return;
    const bool hasLeft = player.Distance(abilities.AbilityStartPoint) > JoystickCancelDistance;
    if (hasLeft && current->canBeCanceledFromJoystick()) current->Cancel(false);
}

// The speed handed to the predictor is the host's own value, not one from the input. If the
// predictor returns nothing, the reported position and direction are taken as they are.
void RemoteInput::Move(const Events::MoveInput& input) {
    const RemotePlayerState reported{
        .Position = {Point::Deserialize(input.x()), Point::Deserialize(input.y())},
        .Direction = static_cast<std::int16_t>(input.direction()),
        .Speed = player.speed.value(),
        .TickId = input.tickid(),
        .RTT = static_cast<std::uint32_t>(input.ping())};
    player.lastHandledInput.value(reported.TickId);
    player.RTT.value(reported.RTT);
    player.TickId.value(reported.TickId);

    const PredictedPoint now =
        predictor.PredictState(reported).value_or(PredictedPoint{reported.Position, reported.Direction});
    player.position.value(now.point);
    player.rotation.value(now.direction);
    player.playerMovement->SetRotation(now.direction);
}

void RemoteInput::Apply(const Events::UseAbilityInput& input) {
    BaseAbility* const ability = player.playerAbilities->GetAbilityById(input.abilityid());
    // An unknown ability, or one requested during the start timer, is dropped without an answer. A
    // request that fails MayUse is answered with a refusal.
    if (!ability || player.startTimer.value() > 0) return;
    GameInstance* const target = player.level->GetTarget(input.targetid());
    GameInstance* const source = player.level->GetTarget(input.sourceid());
    if (!MayUse(*ability, source)) return Refuse(*ability, target);

    // An item ability leaves its checks to the item.
    auto* const itemAbility = dynamic_cast<BaseItemAbility*>(ability);
    // Set before TryUse, so that the item is in place when the target status is examined, and
    // cleared afterwards because it belongs to this input alone.
    if (itemAbility) itemAbility->ItemSource.value(Abilities::ItemOf(source));
    TryUse(*ability, target, source);
    if (itemAbility) itemAbility->ItemSource.value(nullptr);
}

// The source's item is spent, so it must be the sender's own.
bool RemoteInput::MayUse(const BaseAbility& ability, const GameInstance* source) const {
    const Items::BaseItem* const item = Abilities::ItemOf(source);
    return Abilities::IsSourceOf(ability, source) && (!item || player.playerItems->HasItem(*item));
}

// Without a status for this target the request is only logged, and the sender hears nothing.
// Otherwise the status decides at this moment between use and refusal.
void RemoteInput::TryUse(BaseAbility& ability, GameInstance* target, GameInstance* source) {
    Abilities::IAbilityTargetStatus* const status = ability.GetAbilityTargetStatus(target);
    if (!status) return Abilities::AbilityLog::Message(player, "Skip UseAbilityInput", &ability, target);
    status->CanTrigger()->value() ? Use(ability, target, source) : Refuse(ability, target);
}

void RemoteInput::Use(BaseAbility& ability, GameInstance* target, GameInstance* source) {
    Abilities::PlayerAbilities& abilities = *player.playerAbilities;
    // The cancel input for the running use follows this one, too late to match the current use.
    BaseAbility* const running = abilities.CurrentAbility.value();
    // A repeated request for the same ability and target leaves the running use alone and triggers
    // it again. The same ability on another target counts as a different use, so the running one
    // is cancelled first.
    if (running && !IsCurrent(&ability, target)) running->Cancel(false);

    abilities.ResetFirstTrigger();
    // CancelIfWalkedAway measures from here. Each accepted trigger moves the point, so the allowed
    // distance starts afresh.
    abilities.AbilityStartPoint = player.GetPosition();
    ability.CurrentSource = source;
    ability.Trigger(target);
    if (Items::BaseItem* const item = Abilities::ItemOf(source)) item->Trigger();
}

// Goes to the sender alone. The event doesn't say which ability was refused; only the log does.
void RemoteInput::Refuse(const BaseAbility& ability, const GameInstance* target) {
    Abilities::AbilityLog::Message(player, "Send StartAbilityFailedEvent", &ability, target);
    if (updateContext) updateContext->AddEventToPlayer(AbilityEvents::Refusal(player), player);
}

// The null check matters when nothing is running: an unknown ability would otherwise equal the
// null current one, and the cancel handler would call through null. Two null targets do match, as
// for a use without a target.
bool RemoteInput::IsCurrent(const BaseAbility* ability, const GameInstance* target) const {
    const Abilities::PlayerAbilities& abilities = *player.playerAbilities;
    return ability && ability == abilities.CurrentAbility.value() &&
        target == abilities.CurrentAbilityTarget.value();
}

// If the named use isn't the current one, there is nothing to cancel, but all human players are
// still told that it ended undone.
void RemoteInput::Apply(const Events::CancelAbilityInput& input) {
    BaseAbility* const ability = player.playerAbilities->GetAbilityById(input.abilityid());
    const GameInstance* const target = player.level->GetTarget(input.targetid());
    if (IsCurrent(ability, target)) {
        ability->Cancel(false);
    } else if (updateContext) {
        updateContext->AddEventToAll(AbilityEvents::End(player, ability, target, false));
    }
}

// Only a player who is no longer active may watch another. An id that names no player stores null,
// which returns the viewpoint to the player's own position.
void RemoteInput::Apply(const Events::InspectPlayerInput& input) {
    if (player.isActive->value()) return;
    player.inspectingPlayer.value(dynamic_cast<PlayerObject*>(player.level->GetTarget(input.targetid())));
}

void RemoteInput::Apply(const Events::EmotionInput& input) {
    ::GameCore::Multiplayer::EmotionEvent event;
    event.instanceId = player.instanceId;
    // Keeps the low 8 bits, so 256 would be sent as 0.
    event.emotion.value(static_cast<std::uint8_t>(input.emotion()));
    if (updateContext) updateContext->AddEventToAll(event.Serialize());
}

} // namespace GameCore::Common::Game::Multiplayer
