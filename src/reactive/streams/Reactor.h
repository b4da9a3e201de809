#pragma once

#include "reactive/detail/HeldValue.h"
#include "reactive/detail/Subscription.h"

#include <vector>

namespace Quillmoss {

class LifeWatch;

/// The listeners of one source. Additions and removals during a delivery are deferred until it ends, or until
/// a nested delivery ends.
class Reactor {
public:
    Reactor() = default;
    Reactor(const Reactor&) = delete;
    Reactor& operator=(const Reactor&) = delete;
    ~Reactor();

    /// Drops all listeners; a running delivery stops after its current one. Returns false if releasing them
    /// has destroyed the reactor.
    bool Clear();
    /// Whether there is no listener. Once there were several, this is false until `Clear`.
    bool Empty() const { return !single && !lists; }

    /// The reaction must not be shared with another subscription.
    Subscription AddReaction(const ReactionBase& reaction, Priority priority);
    /// Calls all listeners. Returns false if one of them has destroyed the reactor.
    bool React(const void* value) { return Empty() || Deliver(value); }

    /// Queues the calls for one priority in the running transaction, which makes them through `ReactFor`.
    void TransactionUnpackReact(const HeldValue& value, int priority);
    void ReactFor(int priority, const void* value) { Deliver(value, priority, priority + 1); }

private:
    friend class Listener;
    struct Lists;

    void Remove(Listener& listener);
    void UpgradeToMultyPriority();
    std::vector<ReactionBase>& Edit(Priority priority);
    /// Delivers to the priorities from `begin` up to, but not including, `end`.
    bool Deliver(const void* value, int begin = 0, int end = PriorityCount);
    void DeliverToLists(const void* value, int begin, int end);
    void Unlock(const LifeWatch& life);

    ReactionBase single;    ///< the only listener, as long as there never was another
    Lists* lists = nullptr; ///< owned
};

} // namespace Quillmoss
