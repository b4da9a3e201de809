#pragma once

#include "reactive/Subscription.h"
#include "reactive/Transaction.h"

#include <cstddef>

namespace Quillmoss {

/// The listeners of one source. While it delivers, additions and removals wait for the end of the delivery;
/// a listener that makes it deliver again ends the waiting with that inner delivery.
class ReactorBase {
public:
    ReactorBase() = default;
    ReactorBase(const ReactorBase&) = delete;
    ReactorBase& operator=(const ReactorBase&) = delete;
    ~ReactorBase();

    /// Drops all listeners. A delivery that is running ends after the listener that it's at.
    void Clear();
    /// Whether there is no listener. Once there were several, this is false until `Clear`.
    bool Empty() const { return !single && !lists; }

protected:
    Subscription Add(const ReactionBase& reaction, Priority priority);
    /// False when a listener has destroyed the reactor.
    bool Deliver(const void* value);
    bool HasListeners(int priority);
    void DeliverTo(int priority, const void* value);

private:
    friend class Listener;
    class ListenerList;
    struct Lists;
    class Delivery;

    void Remove(Listener& listener);
    ListenerList& Edit();
    void Unlock();
    void Disturb();
    void UpgradeToMultyPriority();
    void Walk(Delivery& delivery, const void* value);
    void WalkOn(Delivery& delivery, int priority, std::size_t position, const void* value);

    ReactionBase single;         ///< the only listener, as long as there never was another
    Lists* lists = nullptr;      ///< owned
    Delivery* running = nullptr; ///< the innermost one
};

template <class T>
class Reactor : public ReactorBase {
public:
    Subscription AddReaction(const Reaction<T>& reaction, Priority priority) {
        return Add(reaction, priority);
    }
    /// Calls all listeners with the value before it returns. False when one of them destroyed the reactor.
    bool React(const T& value) { return Empty() || Deliver(&value); }
    /// Leaves the delivery to the listeners of one priority to the transaction that runs.
    void TransactionUnpackReact(const T& value, int priority) {
        if (!HasListeners(priority)) return;
        Transaction::AddDataAction(priority, *this, [this, value, priority] { DeliverTo(priority, &value); });
    }
};

} // namespace Quillmoss
