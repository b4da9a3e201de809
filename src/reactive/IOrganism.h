#pragma once

#include "reactive/streams/Stream.h"

#include <memory>
#include <utility>

namespace Quillmoss {

class IRoot;

class ILivingState {
public:
    virtual ~ILivingState() = default;
    virtual bool isAlive() const = 0;
};

/// An object with a lifecycle. Its subscriptions are disposed when it falls asleep or is destroyed.
class ILiving : public ILivingState, public IConnectionCollector {
public:
    virtual IOnceEmptyStream& fellAsleep() = 0;
    void DisposeWhenAsleep(Subscription subscription) { Collect(std::move(subscription)); }
};

template <class TCarrier = void, class TRoot = void>
class IOrganism;

/// The untyped base of all organisms. See Organism.h for their lifecycle.
template <>
class IOrganism<void, void> : public ILiving, public std::enable_shared_from_this<IOrganism<>> {
public:
    virtual void Setup(std::shared_ptr<IOrganism> carrier, std::shared_ptr<IRoot> root) = 0;
    virtual void WakeUp() = 0;
    virtual void Spread() = 0;
    virtual void ToSleep() = 0;

    bool isAlive() const override { return alive; }
    IOnceEmptyStream& fellAsleep() override { return fellAsleep_; }

    /// A flag for the listeners of `fellAsleep`. The library doesn't read it.
    bool silentDeath() const { return silent; }
    void silentDeath(bool v) { silent = v; }

    /// Returns the nearest ancestor of type T.
    template <class T>
    std::shared_ptr<T> ReachCarrier() const {
        auto carrier = carrier_.lock();
        while (carrier && !dynamic_cast<T*>(carrier.get())) carrier = carrier->carrier_.lock();
        return std::dynamic_pointer_cast<T>(carrier);
    }

protected:
    std::weak_ptr<IOrganism> carrier_;
    std::weak_ptr<IRoot> root_;
    OnceEmptyStream fellAsleep_;
    bool alive = false;

private:
    bool silent = false;
};

/// The top of a tree of organisms.
class IRoot : public virtual IOrganism<> {};

/// An organism with typed, non-owning references to its carrier and root. They are null if the target is
/// destroyed or has another type.
template <class TCarrier, class TRoot>
class IOrganism : public virtual IOrganism<> {
public:
    std::shared_ptr<TCarrier> carrier() const { return std::dynamic_pointer_cast<TCarrier>(carrier_.lock()); }
    void carrier(const std::shared_ptr<TCarrier>& v) { carrier_ = v; }
    std::shared_ptr<TRoot> root() const { return std::dynamic_pointer_cast<TRoot>(root_.lock()); }
    void root(const std::shared_ptr<TRoot>& v) { root_ = v; }

    void Setup(std::shared_ptr<IOrganism<>> carrier, std::shared_ptr<IRoot> root) override {
        carrier_ = dynamic_cast<TCarrier*>(carrier.get()) ? carrier : nullptr;
        root_ = dynamic_cast<TRoot*>(root.get()) ? root : nullptr;
    }
};

} // namespace Quillmoss
