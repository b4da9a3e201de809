#pragma once

#include "simulation/fwd.h"

#include <any>
#include <cstdint>
#include <functional>
#include <memory>
#include <typeindex>

/// An update message whose values stay objects, for a host that passes messages within one process. All its
/// parts come from pools.
namespace GameCore::Multiplayer {

/// Values by key that concern one match object.
class IKeyedInfo {
public:
    virtual ~IKeyedInfo() = default;

    std::int32_t InstanceId = 0;
    std::int32_t Mask = 0; ///< which keys count: a reused info still has its old values

    /// Returns null when the key is absent.
    virtual const std::any* Get(std::int32_t key) const = 0;
    virtual void Set(std::int32_t key, std::any value) = 0;
    /// Returns it to its pool.
    virtual void Despawn() = 0;
};

/// The value of a group of states is a `std::shared_ptr` to another one.
class IGameInstanceUpdateInfo : public IKeyedInfo {};

class IGameEventInfo : public IKeyedInfo {
public:
    Events::GameEventType EventType{};
};

class IUpdateMessage {
public:
    virtual ~IUpdateMessage() = default;

    std::uint32_t Timestamp = 0;

    virtual void AddUpdate(std::shared_ptr<IGameInstanceUpdateInfo> update) = 0;
    virtual void AddEvent(std::shared_ptr<IGameEventInfo> event) = 0;
    virtual void ForEachUpdate(const std::function<void(IGameInstanceUpdateInfo&)>& action) const = 0;
    virtual void ForEachEvent(const std::function<void(IGameEventInfo&)>& action) const = 0;
    /// Returns its infos and itself to their pools.
    virtual void ClearAndDespawn() = 0;
};

class IUpdateMessagePool {
public:
    virtual ~IUpdateMessagePool() = default;
    virtual std::shared_ptr<IUpdateMessage> Get() = 0;
};

template <class Info>
class IInfoPool {
public:
    virtual ~IInfoPool() = default;

    /// `type` is the class of the object or event that the info is to describe.
    virtual std::shared_ptr<Info> Get(std::type_index type) = 0;
    /// Ignores null, and an info of another implementation.
    virtual void Despawn(const std::shared_ptr<Info>& info) = 0;
};

using IGameInstanceUpdateInfoPool = IInfoPool<IGameInstanceUpdateInfo>;
using IGameEventInfoPool = IInfoPool<IGameEventInfo>;

} // namespace GameCore::Multiplayer
