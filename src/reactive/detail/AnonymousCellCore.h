#pragma once

#include "reactive/detail/SubscribeFunction.h"
#include "reactive/detail/ValueFunction.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace Quillmoss {

class CellsGraph;

/// What a computed cell does whatever it holds, so that this is compiled once: it has the parents, the
/// functions and the listeners' last values.
class AnonymousCellCore : public std::enable_shared_from_this<AnonymousCellCore> {
public:
    /// What can be done with a value of unknown type.
    struct ValueType {
        std::size_t size;
        void (*construct)(void* place);
        void (*destroy)(void* value);
        /// Makes `last` the value of the cell. Where there is a reaction, only if that is a change, which the
        /// reaction is told.
        void (*update)(const ICell<>& cell, void* last, const ReactionBase* reaction);
    };

    AnonymousCellCore(const AnonymousCellCore&) = delete;
    AnonymousCellCore& operator=(const AnonymousCellCore&) = delete;

    bool Disposed() const { return disposed; }
    /// Leaves the graph listeners to a graph.
    void StepIn(CellsGraph& graph, const ValueType& valueType);
    /// The cell for its holder, who thereby holds `sources`, too.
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

    /// Calls the reaction whenever a parent has changed and the cell has another value than before.
    Subscription ListenToParents(const ReactionBase& reaction, Priority p);
    Subscription Listen(const ReactionBase& reaction, Priority p);
    Subscription ListenGraph(const ReactionBase& reaction, Priority p);
    std::shared_ptr<ICell<>> AsShared();
    void End();

    ValueFunctionBase current;
    SubscribeFunctionBase listen;      ///< absent: as `ListenToParents`
    SubscribeFunctionBase listenGraph; ///< absent: as `Listen`
    mutable Parents parents;
    std::unique_ptr<IEmptyStream> stream; ///< the cell as a stream, once somebody wants it
    bool active = false;
    bool disposed = false;

private:
    struct Follower;
    template <class Sources>
    std::shared_ptr<void> KeepWith(Sources sources);
    /// An action that calls the reaction if the cell has another value than at the last time.
    Action Follow(const ReactionBase& reaction, const ValueType& valueType);

    ICell<>& self;
    const ValueType& type;
};

} // namespace Quillmoss
