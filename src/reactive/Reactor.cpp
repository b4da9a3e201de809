#include "reactive/Reactor.h"

#include "reactive/Transaction.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {

/// Listeners in the order of their calls: by priority, then by age.
class Reactor::ListenerList {
public:
    using Ends = std::array<std::uint32_t, PriorityCount>;

    Listener* At(int priority, std::size_t position) const {
        const std::size_t index = (priority > 0 ? ends[priority - 1] : 0) + position;
        return index < ends[priority] ? all[index].get() : nullptr;
    }
    /// All listeners, and where those of each priority end.
    std::pair<const ReactionBase*, Ends> Parts() const { return {all.data(), ends}; }

    void Add(ReactionBase reaction, Priority priority) {
        all.insert(all.begin() + ends[static_cast<int>(priority)], std::move(reaction));
        for (int p = static_cast<int>(priority); p < PriorityCount; ++p) ++ends[p];
    }

    ReactionBase Take(const Listener& listener, Priority priority) {
        const auto isIt = [&](const ReactionBase& reaction) { return reaction.get() == &listener; };
        const auto found = std::prev(std::find_if(all.rbegin(), all.rend(), isIt).base());
        ReactionBase taken = std::move(*found);
        all.erase(found);
        for (int p = static_cast<int>(priority); p < PriorityCount; ++p) --ends[p];
        return taken;
    }

    auto begin() const { return all.begin(); }
    auto end() const { return all.end(); }

private:
    std::vector<ReactionBase> all;
    Ends ends{};
};

struct Reactor::Lists {
    ListenerList delivered; ///< what a delivery walks
    ListenerList edited;    ///< what that becomes at its end, if `changed`
    bool locked = false;    ///< a delivery walks
    bool changed = false;
};

/// A delivery that is running. It lies on the stack and learns there what becomes of the reactor.
class Reactor::Delivery {
public:
    Delivery(Reactor& source, bool& isDestroyed)
        : reactor(source), outer(source.running), destroyed(isDestroyed) {
        source.running = this;
    }
    ~Delivery() {
        called = nullptr;
        if (locks && !over) reactor.Unlock();
        if (!destroyed) reactor.running = outer;
    }

    void Call(Listener& listener, const void* value) {
        called = &listener;
        listener.Call(value);
    }

    Reactor& reactor;
    Delivery* const outer;
    bool& destroyed; ///< the reactor is
    Listener* called = nullptr;
    ReactionBase kept; ///< `called`, once the reactor may let go of it
    bool locks = false;
    bool disturbed = false; ///< the listeners aren't those any more that it walks
    bool over = false;
};

Reactor::~Reactor() {
    Clear();
    for (; running; running = running->outer) running->destroyed = true;
}

void Reactor::Clear() {
    if (Transaction::isRunning()) Transaction::Forget(*this);
    Disturb();
    for (Delivery* delivery = running; delivery; delivery = delivery->outer) delivery->over = true;
    const ReactionBase oldSingle = std::exchange(single, {});
    const std::unique_ptr<Lists> oldLists(std::exchange(lists, nullptr));
    if (oldSingle) oldSingle.get()->reactor = nullptr;
    if (!oldLists) return;
    for (const ListenerList* list : {&oldLists->delivered, &oldLists->edited}) {
        for (const ReactionBase& reaction : *list) {
            if (reaction.get()->reactor == this) reaction.get()->reactor = nullptr;
        }
    }
}

Subscription Reactor::AddReaction(const ReactionBase& reaction, Priority priority) {
    if (!reaction) return {};
    Listener& listener = *reaction.get();
    if (Empty()) {
        single = reaction;
    } else {
        UpgradeToMultyPriority();
        Edit().Add(reaction, priority);
    }
    listener.priority = priority;
    listener.reactor = this;
    return Ref<Listener>(&listener);
}

void Reactor::UpgradeToMultyPriority() {
    if (lists) return;
    lists = new Lists;
    const Priority priority = single.get()->priority;
    lists->delivered.Add(std::exchange(single, {}), priority);
}

void Reactor::Remove(Listener& listener) {
    listener.reactor = nullptr;
    // It goes at the very end, since it may take anything with it, this object included.
    ReactionBase removed;
    if (lists) {
        removed = Edit().Take(listener, listener.priority);
    } else {
        Disturb();
        removed = std::exchange(single, {});
    }
}

/// The list that additions and removals go to.
auto Reactor::Edit() -> ListenerList& {
    if (!lists->locked) {
        Disturb();
        return lists->delivered;
    }
    if (!std::exchange(lists->changed, true)) lists->edited = lists->delivered;
    return lists->edited;
}

void Reactor::Unlock() {
    lists->locked = false;
    if (!std::exchange(lists->changed, false)) return;
    Disturb();
    const ListenerList old = std::exchange(lists->delivered, std::exchange(lists->edited, {}));
}

/// Prepares the running deliveries for a change of the listeners that they walk.
void Reactor::Disturb() {
    for (Delivery* delivery = running; delivery; delivery = delivery->outer) {
        delivery->disturbed = true;
        if (!delivery->kept) delivery->kept = ReactionBase(delivery->called);
    }
}

bool Reactor::Deliver(const void* value) {
    bool destroyed = false;
    {
        Delivery delivery(*this, destroyed);
        if (lists) {
            Walk(delivery, value);
        } else {
            delivery.Call(*single.get(), value);
        }
    }
    return !destroyed;
}

void Reactor::Walk(Delivery& delivery, const void* value) {
    lists->locked = delivery.locks = true;
    const auto [all, ends] = lists->delivered.Parts();
    std::size_t next = 0;
    while (next < ends[PriorityCount - 1] && !delivery.disturbed) delivery.Call(*all[next++].get(), value);
    if (!delivery.disturbed) return;

    // The list has changed under way, so from here on it's looked up at every step.
    int priority = 0;
    while (next > ends[priority]) ++priority;
    WalkOn(delivery, priority, next - (priority > 0 ? ends[priority - 1] : 0), value);
    while (++priority < PriorityCount) WalkOn(delivery, priority, 0, value);
}

void Reactor::WalkOn(Delivery& delivery, int priority, std::size_t position, const void* value) {
    for (;; ++position) {
        delivery.kept = {};
        Listener* listener = delivery.over ? nullptr : lists->delivered.At(priority, position);
        if (!listener) return;
        delivery.Call(*listener, value);
    }
}

void Reactor::TransactionUnpackReact(const HeldValue& value, int priority) {
    if (Empty()) return;
    UpgradeToMultyPriority();
    if (lists->delivered.At(priority, 0)) Transaction::AddDataAction(priority, *this, value);
}

void Reactor::ReactFor(int priority, const void* value) {
    bool destroyed = false;
    Delivery delivery(*this, destroyed);
    WalkOn(delivery, priority, 0, value);
}

} // namespace Quillmoss
