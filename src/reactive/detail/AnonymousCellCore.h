#pragma once

#include "reactive/detail/SubscribeFunction.h"
#include "reactive/detail/ValueFunction.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace Quillmoss {

class CellsGraph;

/// The type-independent part of a computed cell, compiled once: its parents, its functions and the last value
/// sent to each listener.
class AnonymousCellCore : public std::enable_shared_from_this<AnonymousCellCore> {
public:
    /// Type-erased operations on the cell's value.
    struct ValueType {
        std::size_t size;
        void (*construct)(void* place);
        void (*destroy)(void* value);
        /// Copies the cell's value to `last`. With a reaction, does so only on a change, and calls the
        /// reaction.
        void (*update)(const ICell<>& cell, void* last, const ReactionBase* reaction);
    };

    AnonymousCellCore(const AnonymousCellCore&) = delete;
    AnonymousCellCore& operator=(const AnonymousCellCore&) = delete;

    bool Disposed() const { return disposed; }
    /// Lets a graph notify the graph listeners.
    void StepIn(CellsGraph& graph, const ValueType& valueType);
    /// Returns the owning pointer to the cell, which also keeps `sources` alive.
    std::shared_ptr<void> Keep(std::vector<std::shared_ptr<void>> sources);
    std::shared_ptr<void> Keep(Cells inputs);

protected:
    AnonymousCellCore(
        ICell<>& cell,
        const ValueType& valueType,
        ValueFunctionBase value,
        const Cells& inputs,
        Parents::Signals signals);
    ~AnonymousCellCore();

    /// Calls the reaction whenever a parent's change changes this cell's value.
    Subscription ListenToParents(const ReactionBase& reaction, Priority p);
    Subscription Listen(const ReactionBase& reaction, Priority p);
    Subscription ListenGraph(const ReactionBase& reaction, Priority p);
    std::shared_ptr<ICell<>> AsShared();
    void End();

    ValueFunctionBase current;
    SubscribeFunctionBase listen;      ///< defaults to `ListenToParents`
    SubscribeFunctionBase listenGraph; ///< defaults to `Listen`
    mutable Parents parents;
    std::unique_ptr<IEmptyStream> stream; ///< the cell as a stream, created on demand
    bool active = false;
    bool disposed = false;

private:
    struct Follower;
    template <class Sources>
    std::shared_ptr<void> KeepWith(Sources sources);
    /// Returns an action that calls the reaction if the value has changed since the action's last call.
    Action Follow(const ReactionBase& reaction, const ValueType& valueType);

    ICell<>& self;
    const ValueType& type;
};

} // namespace Quillmoss
