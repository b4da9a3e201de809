/*
 * Stores values by key in reusable infos and hands those infos out from one stack per described
 * type. An info returns itself to its pool, which resets it before stacking it, so the next Get
 * yields one with a zero id and mask.
 */
#include "simulation/network/wrappers/OfflineInfo.h"

#include <utility>

namespace GameCore::Multiplayer::Wrappers::Offline {

template <class Interface>
const std::any* Info<Interface>::Get(std::int32_t key) const {
    const auto found = data.find(key);
    return found == data.end() ? nullptr : &found->second;
}

template <class Interface>
void Info<Interface>::Despawn() {
    if (const auto home = pool.lock()) home->Despawn(this->shared_from_this());
}

template <class Interface>
void Info<Interface>::Reset() {
    for (const auto& [key, value] : data) {
        // The pointer form of any_cast gives null for a value of another type instead of throwing,
        // so plain values are skipped.
        const auto* const nested = std::any_cast<std::shared_ptr<IGameInstanceUpdateInfo>>(&value);
        if (nested && *nested) (*nested)->Mask = 0;
    }
    this->InstanceId = 0;
    this->Mask = 0;
}

template <class Interface>
std::shared_ptr<Interface> InfoPool<Interface>::Get(std::type_index type) {
    auto& stack = pools[type];
    // The pool must itself be owned by a shared_ptr. Otherwise the weak pointer is empty, and the
    // info never finds its way back.
    if (stack.empty()) return std::make_shared<Info<Interface>>(this->weak_from_this(), type);
    auto info = std::move(stack.back());
    stack.pop_back();
    return info;
}

template <class Interface>
void InfoPool<Interface>::Despawn(const std::shared_ptr<Interface>& info) {
    auto* const own = dynamic_cast<Info<Interface>*>(info.get());
    if (!own) return;
    own->Reset();
    pools[own->type].push_back(info);
}

// The member templates are defined in this source file, so any further interface needs its own
// instantiations here to link.
template class Info<IGameInstanceUpdateInfo>;
template class Info<IGameEventInfo>;
template class InfoPool<IGameInstanceUpdateInfo>;
template class InfoPool<IGameEventInfo>;

} // namespace GameCore::Multiplayer::Wrappers::Offline
