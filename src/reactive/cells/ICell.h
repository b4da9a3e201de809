#pragma once

#include "engine/core/text/Format.h"
#include "reactive/Disposables.h"
#include "reactive/cells/EqualityChecker.h"
#include "reactive/streams/Stream.h"

#include <any>
#include <memory>
#include <string>
#include <utility>

namespace Quillmoss {

/// The untyped base of all cells.
template <>
class ICell<void> {
public:
    virtual ~ICell();

    /// Calls the action after every change.
    Subscription OnChanged(Action action, Priority priority = Priority::Normal) const {
        return NewSubscription(std::move(action), priority);
    }

    /// Sends before the value changes. Derived cells mark themselves dirty in it, but compute nothing.
    virtual EmptyStream& Dirty() = 0;
    virtual bool IsDirty() const = 0;
    /// Whether the value changes without `Dirty`, so that derived cells must not cache.
    virtual bool DoNotUseDirty() const { return false; }
    /// How many cells lie between this one and the values that it is computed from.
    virtual int graphLayer() const = 0;
    virtual void Dispose() = 0;

    /// Returns a reference that this cell's own listeners can hold without a cycle; see `Input`. `self` is
    /// the owning pointer, if known.
    virtual std::shared_ptr<ICell> AsInput(const std::shared_ptr<ICell>& self) = 0;

protected:
    template <class>
    friend class Shadow;

    /// The reaction must not be shared with another subscription.
    virtual Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) = 0;
    virtual Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) = 0;

    /// If `value` isn't null, the reaction is first called with it.
    Subscription NewSubscription(ReactionBase reaction, Priority priority, const void* value = nullptr) const;
    Subscription
    NewGraphSubscription(ReactionBase reaction, Priority priority, const void* value = nullptr) const;

private:
    /// Returns false if the reaction has destroyed the cell.
    bool Call(const ReactionBase& reaction, const void* value) const;
};

/// A read-only value that notifies its listeners of changes.
template <class T>
class ICell : public ICell<> {
public:
    using ValueType = T;

    virtual T value() const = 0;
    /// The value without its type.
    std::any valueObject() const { return value(); }
    /// The value as text; Format.h describes the conversion.
    std::string ToString() const { return Engine::ToText(value()); }

    /// Calls the reaction at once, and then after every change.
    Subscription Bind(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        const T now = committedValue();
        return this->NewSubscription(std::move(reaction), priority, &now);
    }
    /// Calls the reaction after every change.
    Subscription ListenUpdates(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        return this->NewSubscription(std::move(reaction), priority);
    }
    /// Like `Bind` and `ListenUpdates`, but a cell computed in a CellsGraph notifies in the graph's passes,
    /// and a value cell at `RequestLazyUpdate`.
    Subscription BindGraph(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        const T now = committedValue();
        return this->NewGraphSubscription(std::move(reaction), priority, &now);
    }
    Subscription ListenGraphUpdates(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        return this->NewGraphSubscription(std::move(reaction), priority);
    }

    /// An inactive value cell doesn't notify, and reports its changes as one when it is reactivated. Other
    /// cells only store the flag.
    virtual bool Active() const = 0;
    virtual void Active(bool active) = 0;

private:
    /// The value without the changes of a running transaction.
    virtual T committedValue() const { return value(); }
};

} // namespace Quillmoss
