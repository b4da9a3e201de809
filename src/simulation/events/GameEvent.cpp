/*
 * Turns an event into its message and back: the id has a field of its own, and each argument
 * writes or reads its entry by index.
 */
#include "simulation/events/GameEvent.h"

#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "messages/events.pb.h"

namespace GameCore::Multiplayer {

Events::GameEventType GameEvent::GetEventType() const { return Events::DefaultEventType; }

Events::GameEventInfo GameEvent::Serialize() {
    Events::GameEventInfo info;
    info.set_instanceid(instanceId);
    info.set_eventtype(GetEventType());
    for (const GameEventArgumentBase* argument : arguments()) argument->AddDataToInfo(info);
    return info;
}

// Doesn't check the event type, so the object must already be of the kind that the message names.
void GameEvent::Deserialize(const Events::GameEventInfo& info) {
    instanceId = info.instanceid();
    for (GameEventArgumentBase* argument : arguments()) argument->GetDataFromInfo(info);
}

std::string GameEvent::ToString() const {
    return Engine::Format("{0} - id: {1}", Engine::SimpleTypeName(typeid(*this)), instanceId);
}

} // namespace GameCore::Multiplayer
