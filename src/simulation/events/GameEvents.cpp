/*
 * Ties each event class to the enum value that stands for its type in a message, and builds a
 * readable text for the three events that name an ability. Those texts begin with what
 * GameEvent::ToString() returns and append the event's own arguments, while the other classes keep
 * the inherited text. Each class needs an enum value of its own, since two classes with the same
 * one could not be told apart by type.
 */
#include "simulation/events/GameEvents.h"

#include "engine/core/text/Format.h"
#include "messages/events.pb.h"

namespace GameCore::Multiplayer {

Events::GameEventType UseAbilityEvent::GetEventType() const { return Events::Ability; }
Events::GameEventType StartAbilityFailedEvent::GetEventType() const { return Events::AbilityStartFailed; }
Events::GameEventType EndAbilityEvent::GetEventType() const { return Events::AbilityEnded; }
Events::GameEventType HitResultEvent::GetEventType() const { return Events::HitResult; }
Events::GameEventType ExplodeEvent::GetEventType() const { return Events::Explosion; }
Events::GameEventType DoorBrokenEvent::GetEventType() const { return Events::DoorBroken; }
Events::GameEventType TeleportEvent::GetEventType() const { return Events::Teleport; }
Events::GameEventType ScreamEvent::GetEventType() const { return Events::Scream; }
Events::GameEventType EmotionEvent::GetEventType() const { return Events::Emotion; }

// The reconnect flag is widened to int because a formatter may take an 8-bit integer for a
// character.
std::string UseAbilityEvent::ToString() const {
    return Engine::Format(
        "{0}, abiId: {1}, tarId: {2}, srcId: {3}, rec: {4}",
        GameEvent::ToString(),
        abilityId.value(),
        targetId.value(),
        sourceId.value(),
        int{reconnect.value()});
}

std::string EndAbilityEvent::ToString() const {
    return Engine::Format(
        "{0}, abiId: {1}, tarId: {2}, done: {3}",
        GameEvent::ToString(),
        abilityId.value(),
        targetId.value(),
        isDone.value());
}

std::string HitResultEvent::ToString() const {
    return Engine::Format(
        "{0}, abiId: {1}, tarId: {2}, hit: {3}",
        GameEvent::ToString(),
        abilityId.value(),
        targetId.value(),
        HitResultType());
}

} // namespace GameCore::Multiplayer
