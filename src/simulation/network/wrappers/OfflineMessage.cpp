/*
 * Recycles update messages: Get prefers a returned message to a new one, and ClearAndDespawn sends
 * the infos home before the message itself.
 */
#include "simulation/network/wrappers/OfflineMessage.h"

namespace GameCore::Multiplayer::Wrappers::Offline {

std::shared_ptr<IUpdateMessage> UpdateStateMessagePool::Get() {
    if (pool.empty()) return std::make_shared<UpdateStateMessage>(weak_from_this());
    auto message = std::move(pool.back());
    pool.pop_back();
    return message;
}

void UpdateStateMessage::ForEachUpdate(const std::function<void(IGameInstanceUpdateInfo&)>& action) const {
    for (const auto& update : updates) action(*update);
}

void UpdateStateMessage::ForEachEvent(const std::function<void(IGameEventInfo&)>& action) const {
    for (const auto& event : events) action(*event);
}

void UpdateStateMessage::ClearAndDespawn() {
    // Each info goes back to its pool before the list lets go of it. Both lists are empty by the
    // time the message is returned, so a reused one starts without entries.
    ForEachUpdate(&IKeyedInfo::Despawn);
    updates.clear();
    ForEachEvent(&IKeyedInfo::Despawn);
    events.clear();
    if (const auto home = pool.lock()) home->Despawn(shared_from_this());
}

} // namespace GameCore::Multiplayer::Wrappers::Offline
