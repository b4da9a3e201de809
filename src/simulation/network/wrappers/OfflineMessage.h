/*
 * Holds an update as lists of shared infos, together with the pool that reuses such messages. A
 * message is taken from the pool, filled, read through the ForEach methods and finally given back
 * by its own ClearAndDespawn.
 */
#pragma once

#include "simulation/network/wrappers/IUpdateMessage.h"

#include <utility>
#include <vector>

namespace GameCore::Multiplayer::Wrappers::Offline {

class UpdateStateMessagePool final : public IUpdateMessagePool,
                                     public std::enable_shared_from_this<UpdateStateMessagePool> {
public:
    std::shared_ptr<IUpdateMessage> Get() override;
    // Stores the message as it is; ClearAndDespawn empties it beforehand.
    void Despawn(std::shared_ptr<IUpdateMessage> message) { pool.push_back(std::move(message)); }

private:
    std::vector<std::shared_ptr<IUpdateMessage>> pool;
};

class UpdateStateMessage final : public IUpdateMessage,
                                 public std::enable_shared_from_this<UpdateStateMessage> {
public:
    explicit UpdateStateMessage(std::weak_ptr<UpdateStateMessagePool> home) : pool(std::move(home)) {}

    // The update must not be null, because ForEachUpdate dereferences each entry. The same holds
    // for events.
    void AddUpdate(std::shared_ptr<IGameInstanceUpdateInfo> update) override {
        updates.push_back(std::move(update));
    }
    void AddEvent(std::shared_ptr<IGameEventInfo> event) override { events.push_back(std::move(event)); }
    void ForEachUpdate(const std::function<void(IGameInstanceUpdateInfo&)>& action) const override;
    void ForEachEvent(const std::function<void(IGameEventInfo&)>& action) const override;
    void ClearAndDespawn() override;

private:
    // Weak, because the pool owns its idle messages: a strong pointer back would form a cycle and
    // keep both alive.
    std::weak_ptr<UpdateStateMessagePool> pool;
    std::vector<std::shared_ptr<IGameInstanceUpdateInfo>> updates;
    std::vector<std::shared_ptr<IGameEventInfo>> events;
};

} // namespace GameCore::Multiplayer::Wrappers::Offline
