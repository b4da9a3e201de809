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

/// Something that falls asleep one day. Subscriptions that are left to it end then, or when it's destroyed.
class ILiving : public ILivingState, public IConnectionCollector {
public:
    virtual IOnceEmptyStream& fellAsleep() = 0;
    void DisposeWhenAsleep(Subscription subscription) { Collect(std::move(subscription)); }
};

template <class TCarrier = void, class TRoot = void>
class IOrganism;

/// Any organism. Organism.h tells how they live.
template <>
class IOrganism<void, void> : public ILiving, public std::enable_shared_from_this<IOrganism<>> {
public:
    virtual void Setup(std::shared_ptr<IOrganism> carrier, std::shared_ptr<IRoot> root) = 0;
    virtual void WakeUp() = 0;
    virtual void Spread() = 0;
    virtual void ToSleep() = 0;

    bool isAlive() const override { return alive; }
    IOnceEmptyStream& fellAsleep() override { return fellAsleep_; }

    /// For those who listen to `fellAsleep`. Nothing here depends on it.
    bool silentDeath() const { return silent; }
    void silentDeath(bool v) { silent = v; }

    /// The nearest T that this lives in, whatever lies between them.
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

/// An organism that knows what it lives in, and the root of its tree. It keeps neither alive; they are null
/// when they're gone, or weren't of these types.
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
