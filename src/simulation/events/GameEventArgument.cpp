/*
 * Stores an argument's bytes in an event message under its index, and finds them there again.
 */
#include "simulation/events/GameEventArgument.h"

#include "messages/Entries.h"
#include "messages/events.pb.h"

namespace GameCore::Multiplayer {

void GameEventArgumentBase::AddDataToInfo(Events::GameEventInfo& info) const {
    Messages::Add(*info.mutable_data(), index, Serialize());
}

void GameEventArgumentBase::GetDataFromInfo(const Events::GameEventInfo& info) {
    if (const auto* entry = Messages::Find(info.data(), index)) Read(entry->value());
}

} // namespace GameCore::Multiplayer
