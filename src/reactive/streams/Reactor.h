#pragma once

#include "reactive/detail/HeldValue.h"
#include "reactive/detail/Subscription.h"

#include <vector>

namespace Quillmoss {

/// The listeners of one source, whatever it tells them. While it delivers, additions and removals wait for
/// the end of the delivery; a listener that makes it deliver again ends the waiting with that inner delivery.
class Reactor {
public:
    Reactor() = default;
    Reactor(const Reactor&) = delete;
    Reactor& operator=(const Reactor&) = delete;
    ~Reactor();

    /// Drops all listeners. A delivery that is running ends after the listener that it's at. False when one
    /// of them has taken the reactor with it.
    bool Clear();
    /// Whether there is no listener. Once there were several, this is false until `Clear`.
    bool Empty() const { return !single && !lists; }

    /// The reaction is used for nothing else.
    Subscription AddReaction(const ReactionBase& reaction, Priority priority);
    /// Calls all listeners before it returns. False when one of them has destroyed the reactor.
    bool React(const void* value) { return Empty() || Deliver(value); }

    /// Leaves the calls for one priority to the transaction that runs, which makes them by `ReactFor`.
    void TransactionUnpackReact(const HeldValue& value, int priority);
    void ReactFor(int priority, const void* value) { Deliver(value, priority, priority + 1); }

private:
    friend class Listener;
    struct Lists;
    struct Delivery;

    void Remove(Listener& listener);
    void UpgradeToMultyPriority();
    std::vector<ReactionBase>& Edit(Priority priority);
    /// To the priorities from `begin` on.
    bool Deliver(const void* value, int begin = 0, int end = PriorityCount);
    void Walk(const Delivery& delivery, const void* value, int begin, int end);
    void End(const Delivery& delivery);
    void TakeEdits(const Delivery& delivery);

    ReactionBase single;         ///< the only listener, as long as there never was another
    Lists* lists = nullptr;      ///< owned
    Delivery* running = nullptr; ///< the innermost one
};

} // namespace Quillmoss
