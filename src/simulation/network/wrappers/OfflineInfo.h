#pragma once

#include "simulation/network/wrappers/IUpdateMessage.h"

#include <map>
#include <vector>

namespace GameCore::Multiplayer::Wrappers::Offline {

/// An info may outlive its pool, and is then destroyed with its last holder.
template <class Interface>
class Info final : public Interface, public std::enable_shared_from_this<Info<Interface>> {
public:
    Info(std::weak_ptr<IInfoPool<Interface>> home, std::type_index described)
        : type(described), pool(std::move(home)) {}

    const std::type_index type;

    const std::any* Get(std::int32_t key) const override;
    void Set(std::int32_t key, std::any value) override { data[key] = std::move(value); }
    void Despawn() override;
    /// Clears the id and the masks, also those of nested infos. The values stay.
    void Reset();

private:
    std::weak_ptr<IInfoPool<Interface>> pool;
    std::map<std::int32_t, std::any> data;
};

/// Keeps a stack for each type, so that a reused info already has the keys that it needs.
template <class Interface>
class InfoPool final : public IInfoPool<Interface>, public std::enable_shared_from_this<InfoPool<Interface>> {
public:
    std::shared_ptr<Interface> Get(std::type_index type) override;
    void Despawn(const std::shared_ptr<Interface>& info) override;

private:
    std::map<std::type_index, std::vector<std::shared_ptr<Interface>>> pools;
};

using GameInstanceUpdateInfo = Info<IGameInstanceUpdateInfo>;
using GameInstanceUpdateInfoPool = InfoPool<IGameInstanceUpdateInfo>;
using GameEventInfo = Info<IGameEventInfo>;
using GameEventInfoPool = InfoPool<IGameEventInfo>;

} // namespace GameCore::Multiplayer::Wrappers::Offline
