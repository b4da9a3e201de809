#include "simulation/network/AbilityEvents.h"

#include "messages/events.pb.h"
#include "simulation/events/GameEvents.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Multiplayer::AbilityEvents {
namespace {

template <class Event>
Event About(const PlayerObject& player, const BaseAbility* ability, const GameInstance* target) {
    Event event;
    event.instanceId = player.instanceId;
    event.abilityId.value(static_cast<std::int16_t>(ability ? ability->ability.id : 0));
    event.targetId.value(IdOf(target));
    return event;
}

} // namespace

Events::GameEventInfo
Use(const BaseAbility& ability, const GameInstance* target, const GameInstance* source) {
    auto event = About<::GameCore::Multiplayer::UseAbilityEvent>(*ability.carrier, &ability, target);
    event.sourceId.value(IdOf(source));
    return event.Serialize();
}

Events::GameEventInfo RunningUse(const BaseAbility& ability, const PlayerObject& receiver) {
    const GameInstance* const target = ability.CurrentTargetStatus().value()->Target();
    auto event = About<::GameCore::Multiplayer::UseAbilityEvent>(*ability.carrier, &ability, target);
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
    auto event = About<::GameCore::Multiplayer::EndAbilityEvent>(player, ability, target);
    event.isDone.value(isDone);
    return event.Serialize();
}

} // namespace GameCore::Common::Game::Multiplayer::AbilityEvents
