#include "reactive/Reactor.h"

#include <algorithm>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {
namespace {

/// Listeners in the order of their calls: by priority, then by age.
class ListenerList {
public:
    Listener* At(int priority, std::size_t position) const {
        const std::size_t index = (priority > 0 ? ends[priority - 1] : 0) + position;
        return index < ends[priority] ? all[index].get() : nullptr;
    }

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
    std::uint32_t ends[PriorityCount] = {};
};

/// Puts a reaction that has its place into another one.
class Repeated final : public Listener {
public:
    explicit Repeated(const ReactionBase& reaction) : Listener(Run), original(reaction) {}

private:
    static void Run(Listener& self, const void* value) {
        static_cast<Repeated&>(self).original.get()->Call(value);
    }
    void DestroyFunction() override { original = {}; }

    ReactionBase original;
};

} // namespace

struct ReactorBase::Lists {
    ListenerList delivered; ///< what a delivery walks
    ListenerList edited;    ///< what that becomes afterwards, if `changed`
    bool locked = false;    ///< a delivery walks
    bool changed = false;

    ListenerList& Edit() {
        if (!locked) return delivered;
        if (!changed) edited = delivered;
        changed = true;
        return edited;
    }

    void Unlock() {
        locked = false;
        if (!std::exchange(changed, false)) return;
        // Listeners that go may take anything with them, this object included.
        const ListenerList old = std::exchange(delivered, std::exchange(edited, {}));
    }
};

/// A delivery that is running. Lies on the stack, where it outlives the reactor if need be.
class ReactorBase::Delivery {
public:
    explicit Delivery(ReactorBase& source) : reactor(&source), outer(source.running) {
        source.running = this;
    }
    ~Delivery() { End(); }

    void End() {
        if (!over && reactor->lists) reactor->lists->Unlock();
        over = true;
        if (reactor) reactor->running = outer;
    }

    ReactorBase* reactor; ///< null once it's destroyed
    Delivery* const outer;
    bool over = false;
};

ReactorBase::~ReactorBase() {
    Clear();
    for (; running; running = running->outer) running->reactor = nullptr;
}

void ReactorBase::Clear() {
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

Subscription ReactorBase::Add(const ReactionBase& reaction, Priority priority) {
    if (!reaction) return {};
    const ReactionBase added = reaction.get()->placed ? ReactionBase(new Repeated(reaction)) : reaction;
    Listener& listener = *added.get();
    if (Empty()) {
        single = added;
    } else {
        if (!lists) {
            lists = new Lists;
            const Priority first = single.get()->priority;
            lists->delivered.Add(std::exchange(single, {}), first);
        }
        lists->Edit().Add(added, priority);
    }
    listener.placed = true;
    listener.priority = priority;
    listener.reactor = this;
    return Subscription(Ref<Listener>(&listener), &listener);
}

void ReactorBase::Remove(Listener& listener) {
    listener.reactor = nullptr;
    // It goes at the very end, since it may take anything with it, this object included.
    const ReactionBase removed =
        lists ? lists->Edit().Take(listener, listener.priority) : std::exchange(single, {});
}

bool ReactorBase::Deliver(const void* value) {
    Delivery delivery(*this);
    if (!lists) {
        single.get()->Call(value);
    } else {
        lists->locked = true;
        for (int priority = 0; priority < PriorityCount && !delivery.over; ++priority) {
            for (std::size_t i = 0; !delivery.over; ++i) {
                Listener* listener = lists->delivered.At(priority, i);
                if (!listener) break;
                listener->Call(value);
            }
        }
    }
    delivery.End();
    return delivery.reactor != nullptr;
}

void Listener::Dispose() {
    if (reactor) reactor->Remove(*this);
}

} // namespace Quillmoss
