#pragma once

#include "reactive/Disposables.h"
#include "reactive/cells/EqualityChecker.h"
#include "reactive/streams/Stream.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// Any cell, whatever it holds.
template <>
class ICell<void> {
public:
    virtual ~ICell();

    /// Calls the action after every change.
    Subscription OnChanged(Action action, Priority priority = Priority::Normal) const {
        return NewSubscription(std::move(action), priority);
    }

    /// Sends before the value changes. Derived cells follow it; nothing is computed in it.
    virtual EmptyStream& Dirty() = 0;
    virtual bool IsDirty() const = 0;
    /// Whether it changes without sending `Dirty`, so that nothing derived from it may be kept.
    virtual bool DoNotUseDirty() const { return false; }
    /// How many cells lie between this one and the values that it is computed from.
    virtual int graphLayer() const = 0;
    virtual void Dispose() = 0;

    /// This cell, as what it calls may hold it. See `Input`. `self` is null where nobody knows who holds it.
    virtual std::shared_ptr<ICell> AsInput(const std::shared_ptr<ICell>& self) = 0;

protected:
    template <class>
    friend class Shadow;

    /// These take a reaction that nobody else uses.
    virtual Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) = 0;
    virtual Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) = 0;

    /// With a value, the reaction is called with that first.
    Subscription NewSubscription(ReactionBase reaction, Priority priority, const void* value = nullptr) const;
    Subscription
    NewGraphSubscription(ReactionBase reaction, Priority priority, const void* value = nullptr) const;

private:
    struct FirstCall;
    /// False when that has destroyed the cell.
    bool Call(const ReactionBase& reaction, const void* value) const;

    mutable FirstCall* firstCall = nullptr; ///< the innermost one that is running
};

/// A value that tells of its changes. Whoever may only read it, may listen, too.
template <class T>
class ICell : public ICell<> {
public:
    using ValueType = T;

    virtual T value() const = 0;

    /// Calls the reaction at once, and then after every change.
    Subscription Bind(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        const T now = committedValue();
        return this->NewSubscription(std::move(reaction), priority, &now);
    }
    /// Calls the reaction after every change.
    Subscription ListenUpdates(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        return this->NewSubscription(std::move(reaction), priority);
    }
    /// As `Bind` and `ListenUpdates`; changes of a cell that is computed in a CellsGraph are told at its
    /// passes, and those of a value cell only at its `RequestLazyUpdate`.
    Subscription BindGraph(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        const T now = committedValue();
        return this->NewGraphSubscription(std::move(reaction), priority, &now);
    }
    Subscription ListenGraphUpdates(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        return this->NewGraphSubscription(std::move(reaction), priority);
    }

    /// A value cell that isn't active keeps its changes to itself, and tells of them in one when it's active
    /// again. Other cells only remember the flag.
    virtual bool Active() const = 0;
    virtual void Active(bool active) = 0;

private:
    /// The value apart from what a transaction is about to tell.
    virtual T committedValue() const { return value(); }
};

} // namespace Quillmoss
