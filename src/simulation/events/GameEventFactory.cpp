/*
 * Maps the type in an event message to a new event of the matching class. Only the type is read,
 * so the caller must still call `Deserialize` to fill in the id and the arguments.
 */
#include "simulation/events/GameEventFactory.h"

#include "messages/events.pb.h"
#include "simulation/events/GameEvents.h"

namespace GameCore::Multiplayer {

std::unique_ptr<GameEvent> GameEventFactory::Create(const Events::GameEventInfo& info) {
    switch (info.eventtype()) {
    case Events::DefaultEventType:
        return std::make_unique<GameEvent>();
    case Events::Ability:
        return std::make_unique<UseAbilityEvent>();
    case Events::Explosion:
        return std::make_unique<ExplodeEvent>();
    case Events::Scream:
        return std::make_unique<ScreamEvent>();
    case Events::HitResult:
        return std::make_unique<HitResultEvent>();
    case Events::DoorBroken:
        return std::make_unique<DoorBrokenEvent>();
    case Events::Teleport:
        return std::make_unique<TeleportEvent>();
    case Events::AbilityEnded:
        return std::make_unique<EndAbilityEvent>();
    case Events::AbilityStartFailed:
        return std::make_unique<StartAbilityFailedEvent>();
    case Events::Emotion:
        return std::make_unique<EmotionEvent>();
    // A type without a case here gives null, so callers must check the result. A new kind of event
    // needs its own case above.
    default:
        return nullptr;
    }
}

} // namespace GameCore::Multiplayer
