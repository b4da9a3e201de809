/*
 * Turns one step of an ability's life into a serialized event that the caller can queue for
 * sending. Each builder fills a fresh message object and returns its serialized form, so nothing
 * is kept between calls. The builders for a use and its end share one helper for the player,
 * ability and target ids, while a refusal carries just the player's id.
 */
#include "simulation/network/AbilityEvents.h"

#include "messages/events.pb.h"
#include "simulation/events/GameEvents.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Multiplayer::AbilityEvents {
namespace {

void Describe(
    auto& event, const PlayerObject& player, const BaseAbility* ability, const GameInstance* target) {
    event.instanceId = player.instanceId;
    event.abilityId.value(static_cast<std::int16_t>(ability ? ability->ability.id : 0));
    event.targetId.value(IdOf(target));
}

} // namespace

Events::GameEventInfo
Use(const BaseAbility& ability, const GameInstance* target, const GameInstance* source) {
    ::GameCore::Multiplayer::UseAbilityEvent event;
    Describe(event, *ability.carrier, &ability, target);
    event.sourceId.value(IdOf(source));
    return event.Serialize();
}

// Reads the target from the ability's current target status, so call it only while the use is
// running. No source id is set.
Events::GameEventInfo RunningUse(const BaseAbility& ability, const PlayerObject& receiver) {
    const GameInstance* const target = ability.CurrentTargetStatus().value()->Target();
    ::GameCore::Multiplayer::UseAbilityEvent event;
    Describe(event, *ability.carrier, &ability, target);
    // True only when the receiver is the one using the ability; other receivers get false.
    event.reconnect.value(ability.carrier == &receiver);
    return event.Serialize();
}

Events::GameEventInfo Refusal(const PlayerObject& player) {
    ::GameCore::Multiplayer::StartAbilityFailedEvent event;
    event.instanceId = player.instanceId;
    return event.Serialize();
}

Events::GameEventInfo
End(const PlayerObject& player, const BaseAbility* ability, const GameInstance* target, bool isDone) {
    ::GameCore::Multiplayer::EndAbilityEvent event;
    Describe(event, player, ability, target);
    event.isDone.value(isDone);
    return event.Serialize();
}

} // namespace GameCore::Common::Game::Multiplayer::AbilityEvents
