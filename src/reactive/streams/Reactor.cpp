#include "reactive/streams/Reactor.h"

#include "reactive/Transaction.h"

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

    Listeners delivered; ///< the list that a delivery iterates over
    Listeners edited;    ///< replaces it after the delivery, if `changed`
    bool locked = false; ///< a delivery is running
    bool changed = false;
};

/// A stack marker for a running delivery, which detects that the reactor is cleared or destroyed.
struct Reactor::Delivery {
    Delivery* const outer;
    bool over = false;      ///< the listeners were cleared
    bool destroyed = false; ///< the reactor was destroyed
};

Reactor::~Reactor() {
    Clear();
    for (; running; running = running->outer) running->destroyed = true;
}

bool Reactor::Clear() {
    if (Transaction::isRunning()) Transaction::Forget(*this);
    for (Delivery* delivery = running; delivery; delivery = delivery->outer) delivery->over = true;
    ReactionBase oldSingle = std::exchange(single, {});
    std::unique_ptr<Lists> oldLists(std::exchange(lists, nullptr));
    if (oldSingle) oldSingle.get()->reactor = nullptr;
    if (oldLists) {
        for (const auto* listeners : {&oldLists->delivered, &oldLists->edited}) {
            for (const auto& reactions : *listeners) {
                for (const ReactionBase& reaction : reactions) {
                    if (reaction.get()->reactor == this) reaction.get()->reactor = nullptr;
                }
            }
        }
    }
    Delivery dropping{running};
    running = &dropping;
    oldSingle = {};
    oldLists = nullptr;
    if (!dropping.destroyed) running = dropping.outer;
    return !dropping.destroyed;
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
        reactions.erase(std::next(found).base());
    } else {
        removed = std::exchange(single, {});
    }
}

/// The list that additions and removals go to.
std::vector<ReactionBase>& Reactor::Edit(Priority priority) {
    if (lists->locked && !std::exchange(lists->changed, true)) lists->edited = lists->delivered;
    return (lists->locked ? lists->edited : lists->delivered)[static_cast<std::size_t>(priority)];
}

bool Reactor::Deliver(const void* value, int begin, int end) {
    Delivery delivery{running};
    running = &delivery;
    try {
        if (lists) {
            lists->locked = true;
            Walk(delivery, value, begin, end);
        } else {
            single.Call(value);
        }
    } catch (...) {
        End(delivery);
        throw;
    }
    End(delivery);
    return !delivery.destroyed;
}

void Reactor::Walk(const Delivery& delivery, const void* value, int begin, int end) {
    const Lists::Listeners& all = lists->delivered; // stable until the delivery is over
    for (int priority = begin; priority < end; ++priority) {
        const auto& reactions = all[priority];
        for (std::size_t i = 0; !delivery.over && i < reactions.size(); ++i) reactions[i].Call(value);
    }
}

void Reactor::End(const Delivery& delivery) {
    if (!delivery.over && lists) {
        lists->locked = false;
        if (std::exchange(lists->changed, false)) TakeEdits(delivery);
    }
    if (!delivery.destroyed) running = delivery.outer;
}

void Reactor::TakeEdits(const Delivery& delivery) {
    auto old = std::exchange(lists->delivered, std::exchange(lists->edited, {}));
    for (auto& reactions : old) reactions.clear(); // may destroy this reactor
    if (!delivery.over) lists->edited.swap(old);   // reuses the capacity
}

void Reactor::TransactionUnpackReact(const HeldValue& value, int priority) {
    if (Empty()) return;
    UpgradeToMultyPriority();
    if (!lists->delivered[priority].empty()) Transaction::AddDataAction(priority, *this, value);
}

} // namespace Quillmoss
