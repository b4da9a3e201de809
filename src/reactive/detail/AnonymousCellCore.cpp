/*
 * Implements the type-independent part of computed cells. Each listener is wrapped in a Follower
 * that remembers the value last told to it; when a parent or a graph pass triggers it, the cell's
 * value is compared with that memory and the listener hears only of a difference. Keep must come
 * before any listening, since followers obtain their owning pointer through shared_from_this.
 */
#include "reactive/detail/AnonymousCellCore.h"

#include "reactive/cells/CellsGraph.h"

#include <cstddef>
#include <utility>

namespace Quillmoss {

/// Notifies one listener of changes. The last notified value is stored directly behind this object.
struct alignas(std::max_align_t) AnonymousCellCore::Follower {
    Follower(AnonymousCellCore& core, const ValueType& valueType, const ReactionBase& listener)
        : followed(core.shared_from_this()), type(valueType), reaction(listener) {
        type.construct(last());
    }
    ~Follower() { type.destroy(last()); }

    // The alignment pads the object's size to a multiple of that alignment, so the address behind
    // it is aligned for the value too. With an alignment of 16, members of 40 bytes take 48, and
    // the value starts at offset 48.
    void* last() { return this + 1; }

    const std::shared_ptr<AnonymousCellCore> followed;
    const ValueType& type;
    const ReactionBase reaction;
};

AnonymousCellCore::AnonymousCellCore(
    ICell<>& cell,
    const ValueType& valueType,
    ValueFunctionBase value,
    const Cells& inputs,
    Parents::Signals signals)
    : current(std::move(value)), parents(inputs, signals), self(cell), type(valueType) {}

AnonymousCellCore::~AnonymousCellCore() = default;

Action AnonymousCellCore::Follow(const ReactionBase& reaction, const ValueType& valueType) {
    const auto tell = [](void* callable, const void*) {
        auto& follower = *static_cast<Follower*>(callable);
        // A delivery that is already running can still arrive after End.
        if (follower.followed->disposed) return;
        follower.type.update(follower.followed->self, follower.last(), &follower.reaction);
    };
    const auto destroy = [](void* callable) { static_cast<Follower*>(callable)->~Follower(); };
    // One allocation holds the Follower and the value behind it: 48 and 4 bytes make 52.
    std::unique_ptr<Listener> listener(Listener::Make(sizeof(Follower) + valueType.size, tell, destroy));
    auto& follower = *new (listener->callable()) Follower(*this, valueType, reaction);
    const Action action{ReactionBase(listener.release())};
    // Without a reaction this only records the starting value. If it is 3, a parent change that
    // yields 3 again stays silent, and one that yields 5 calls the reaction.
    valueType.update(self, follower.last(), nullptr);
    return action;
}

Subscription AnonymousCellCore::ListenToParents(const ReactionBase& reaction, Priority p) {
    return disposed ? Subscription::ToNothing() : parents.ListenUpdates(Follow(reaction, type), p);
}

Subscription AnonymousCellCore::Listen(const ReactionBase& reaction, Priority p) {
    return listen ? listen(reaction, p) : ListenToParents(reaction, p);
}

// Falls back in steps: the graph function, then the cell's own listen function, then its parents.
Subscription AnonymousCellCore::ListenGraph(const ReactionBase& reaction, Priority p) {
    return listenGraph ? listenGraph(reaction, p) : Listen(reaction, p);
}

void AnonymousCellCore::StepIn(CellsGraph& graph, const ValueType& valueType) {
    // Holds the graph by a reference that must be locked, so the cell doesn't keep it alive. The
    // value type is captured by reference and must outlive the followers.
    const auto step = [this, &valueType, graph = graph.AsReference()](const Action& reaction, Priority) {
        const Action follow = Follow(reaction, valueType); // computing the value may destroy the graph
        const auto living = graph.lock();
        return living ? living->ListenLayerUpdate(follow, self.graphLayer()) : Subscription();
    };
    listenGraph = SubscribeFunction<void>(step);
}

// Makes the first owning pointer to the cell, so it may be called only once per cell; a second
// owner would delete the cell again. The deleter goes through the cell's virtual destructor, which
// destroys the whole object.
template <class Sources>
std::shared_ptr<void> AnonymousCellCore::KeepWith(Sources sources) {
    struct Kept {
        std::shared_ptr<AnonymousCellCore> cell;
        Sources sources;
    };
    const auto destroy = [cell = &self](AnonymousCellCore*) { delete cell; };
    return std::make_shared<Kept>(
        Kept{std::shared_ptr<AnonymousCellCore>(this, destroy), std::move(sources)});
}

std::shared_ptr<void> AnonymousCellCore::Keep(std::vector<std::shared_ptr<void>> sources) {
    return KeepWith(std::move(sources));
}

std::shared_ptr<void> AnonymousCellCore::Keep(Cells inputs) { return KeepWith(std::move(inputs)); }

// Shares ownership of the cell but not of the sources given to Keep.
std::shared_ptr<ICell<>> AnonymousCellCore::AsShared() { return {shared_from_this(), &self}; }

void AnonymousCellCore::End() {
    // Set first, so that followers reached during the remaining steps do nothing.
    disposed = true;
    listenGraph = {};
    current = {};
    listen = {};
    parents.Dispose();
}

} // namespace Quillmoss
