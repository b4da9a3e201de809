#pragma once

#include "reactive/EqualityChecker.h"
#include "reactive/Stream.h"

#include <memory>

namespace Quillmoss {

/// Any cell, whatever it holds.
template <>
class ICell<void> {
public:
    virtual ~ICell() = default;

    /// Calls the action after every change.
    Subscription OnChanged(const Action& action, Priority priority = Priority::Normal) {
        return {SubscribeUpdates(action, priority), action.get()};
    }

    /// Sends before the value changes. Derived cells follow it; nothing is computed in it.
    virtual EmptyStream& Dirty() = 0;
    virtual bool IsDirty() const = 0;
    /// Whether it changes without sending `Dirty`, so that nothing derived from it may be kept.
    virtual bool DoNotUseDirty() const { return false; }
    /// How many cells lie between this one and the values that it is computed from.
    virtual int graphLayer() const = 0;
    virtual void Dispose() = 0;

    /// This cell, as what it calls may hold it. See `Input`.
    virtual std::shared_ptr<ICell> AsInput(const std::shared_ptr<ICell>& self) { return self; }

protected:
    virtual Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) = 0;
    virtual Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) = 0;
};

/// A value that tells of its changes.
template <class T>
class ICell : public ICell<> {
public:
    using ValueType = T;

    virtual T value() const = 0;

    /// Calls the reaction at once, and then after every change.
    Subscription Bind(const Reaction<T>& reaction, Priority priority = Priority::Normal) {
        reaction(value());
        return ListenUpdates(reaction, priority);
    }
    /// Calls the reaction after every change.
    Subscription ListenUpdates(const Reaction<T>& reaction, Priority priority = Priority::Normal) {
        return {this->SubscribeUpdates(reaction, priority), reaction.get()};
    }
    /// As `Bind` and `ListenUpdates`; changes of a cell that is computed in a CellsGraph are told at its
    /// passes.
    Subscription BindGraph(const Reaction<T>& reaction, Priority priority = Priority::Normal) {
        reaction(value());
        return ListenGraphUpdates(reaction, priority);
    }
    Subscription ListenGraphUpdates(const Reaction<T>& reaction, Priority priority = Priority::Normal) {
        return {this->SubscribeGraphUpdates(reaction, priority), reaction.get()};
    }

    /// A value cell that isn't active keeps its changes to itself, and tells of them in one when it's active
    /// again. Other cells only remember the flag.
    virtual bool Active() const = 0;
    virtual void Active(bool active) = 0;
};

} // namespace Quillmoss
