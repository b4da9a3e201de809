/*
 * Stores the listeners of a source and calls them in order. A sole listener sits in `single`; a
 * second one, or a transaction, moves it into `lists`, which then stay until `Clear`. During a
 * delivery from the lists, `Edit` directs changes to a copy, which `Unlock` puts in place
 * afterwards. A listener may destroy the reactor or its lists while it is called or released, so
 * `LifeWatch` is asked after such a step before a member is used again.
 */
#include "reactive/streams/Reactor.h"

#include "reactive/Transaction.h"
#include "reactive/detail/LifeWatch.h"

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillmoss {

struct Reactor::Lists {
    /// Listeners in the order of their calls: by priority, then by age.
    using Listeners = std::array<std::vector<ReactionBase>, PriorityCount>;

    ~Lists() { LifeWatch::End(this); }

    Listeners delivered; ///< the list that a delivery iterates over
    Listeners edited;    ///< replaces it after the delivery, if `changed`
    bool locked = false; ///< a delivery is running
    bool changed = false;
};

Reactor::~Reactor() {
    Clear();
    LifeWatch::End(this);
}

bool Reactor::Clear() {
    // Queued calls refer to this reactor, so they are dropped before its listeners are.
    if (Transaction::isRunning()) Transaction::Forget(*this);
    ReactionBase oldSingle = std::exchange(single, {});
    std::unique_ptr<Lists> oldLists(std::exchange(lists, nullptr));
    if (oldSingle) oldSingle.get()->reactor = nullptr;
    if (oldLists) {
        for (const auto* listeners : {&oldLists->delivered, &oldLists->edited}) {
            for (const auto& reactions : *listeners) {
                for (const ReactionBase& reaction : reactions) {
                    // `delivered` may still hold a listener that was removed during the running
                    // delivery, so only those that point here are detached.
                    if (reaction.get()->reactor == this) reaction.get()->reactor = nullptr;
                }
            }
        }
    }
    // The members are already empty here, so a destructor that runs now and reaches this reactor
    // finds none of the old listeners.
    const LifeWatch life(this);
    oldSingle = {};
    oldLists = nullptr;
    return !life.isOver();
}

Subscription Reactor::AddReaction(const ReactionBase& reaction, Priority priority) {
    if (!reaction) return {};
    if (priority < Priority::Pre || priority > Priority::Post) throw std::out_of_range("no such priority");
    Listener& listener = *reaction.get();
    if (Empty()) {
        single = reaction;
    } else {
        UpgradeToMultyPriority();
        Edit(priority).push_back(reaction);
    }
    listener.priority = priority;
    listener.reactor = this;
    return Ref<Listener>(&listener);
}

void Reactor::UpgradeToMultyPriority() {
    if (lists) return;
    lists = new Lists;
    const Priority priority = single.get()->priority;
    Edit(priority).push_back(std::exchange(single, {}));
}

void Reactor::Remove(Listener& listener) {
    listener.reactor = nullptr;
    ReactionBase removed; // released last: its destructor may destroy this reactor
    if (lists) {
        auto& reactions = Edit(listener.priority);
        const auto isIt = [&](const ReactionBase& reaction) { return reaction.get() == &listener; };
        // Short-lived listeners are usually the newest.
        const auto found = std::find_if(reactions.rbegin(), reactions.rend(), isIt);
        removed = std::move(*found);
        // `base()` is one past the element that a reverse iterator means: for the last of three,
        // `found.base()` is index 3 and `std::next(found).base()` is index 2.
        reactions.erase(std::next(found).base());
    } else {
        removed = std::exchange(single, {});
    }
}

/// The list that additions and removals go to.
std::vector<ReactionBase>& Reactor::Edit(Priority priority) {
    // Only the first change in a delivery copies the lists. Later ones edit the same copy, as
    // copying again would lose the earlier changes.
    if (lists->locked && !std::exchange(lists->changed, true)) lists->edited = lists->delivered;
    return (lists->locked ? lists->edited : lists->delivered)[static_cast<std::size_t>(priority)];
}

bool Reactor::Deliver(const void* value, int begin, int end) {
    const LifeWatch life(this);
    if (lists)
        DeliverToLists(value, begin, end);
    else
        single.Call(value);
    return !life.isOver();
}

void Reactor::DeliverToLists(const void* value, int begin, int end) {
    const LifeWatch life(lists);
    lists->locked = true;
    try {
        const Lists::Listeners& all = lists->delivered; // stable until the delivery is over
        for (int priority = begin; priority < end; ++priority) {
            const auto& reactions = all[priority];
            // The life check comes first, since `reactions` is gone with the lists. The size is
            // read at each step because a nested delivery can exchange the contents when it ends.
            for (std::size_t i = 0; !life.isOver() && i < reactions.size(); ++i) reactions[i].Call(value);
        }
    } catch (...) {
        Unlock(life);
        throw;
    }
    Unlock(life);
}

/// Ends a delivery, unless it has destroyed the lists.
void Reactor::Unlock(const LifeWatch& life) {
    if (life.isOver()) return;
    lists->locked = false;
    if (!std::exchange(lists->changed, false)) return;
    auto old = std::exchange(lists->delivered, std::exchange(lists->edited, {}));
    for (auto& reactions : old) reactions.clear(); // may destroy the lists
    if (!life.isOver()) lists->edited.swap(old);   // reuses the capacity
}

void Reactor::TransactionUnpackReact(const HeldValue& value, int priority) {
    if (Empty()) return;
    // `Deliver` ignores the priority range for a `single` listener, so it must be in the lists
    // before `ReactFor` is used. A sole listener at `Post` is then queued for that priority only.
    UpgradeToMultyPriority();
    if (!lists->delivered[priority].empty()) Transaction::AddDataAction(priority, *this, value);
}

} // namespace Quillmoss
