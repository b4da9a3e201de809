#pragma once

#include "reactive/Parents.h"

#include <functional>
#include <memory>
#include <utility>

namespace Quillmoss {

/// A cell that is computed from others, when it's read after one of them has changed. All operators that
/// derive a cell return one; Derive.h tells how. As a stream it sends its value to a new listener at once.
template <class T>
class AnonymousCell : public ICell<T>,
                      public IStream<T>,
                      public std::enable_shared_from_this<AnonymousCell<T>> {
public:
    using ValueFunction = std::function<T()>;
    using SubscribeFunction = std::function<Subscription(const Reaction<T>& reaction, Priority p)>;

    ValueFunction current;
    SubscribeFunction listen;      ///< absent: as `ListenToParents`
    SubscribeFunction listenGraph; ///< absent: as `listen`

    /// Computes its value at every read, as do the cells derived from it.
    AnonymousCell(SubscribeFunction subscribe, ValueFunction value)
        : current(std::move(value)), listen(std::move(subscribe)) {}
    /// Computes its value at most once after each change of a parent.
    AnonymousCell(const Cells& parentCells, Parents::Signals signals) : parents(parentCells, signals) {}

    T value() const override;

    /// Calls the reaction whenever a parent has changed and this cell has another value than before.
    template <template <class> class Equality = EqualityChecker>
    Subscription ListenToParents(const Reaction<T>& reaction, Priority p);

    EmptyStream& Dirty() override { return parents.dirtyStream; }
    bool IsDirty() const override { return parents.dirty; }
    bool DoNotUseDirty() const override { return parents.doNotUseDirty; }
    int graphLayer() const override { return parents.graphLayer; }
    bool Active() const override { return active; }
    void Active(bool v) override { active = v; }

    /// Lets go of everything. The value is the default of T from then on, and nobody hears of it.
    void Dispose() override;
    bool Disposed() const { return disposed; }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override {
        return this->shared_from_this();
    }

protected:
    mutable T Value{};

private:
    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority p) override {
        return listen ? listen(Reaction<T>(reaction), p) : ListenToParents(Reaction<T>(reaction), p);
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority p) override {
        return listenGraph ? listenGraph(Reaction<T>(reaction), p) : SubscribeUpdates(reaction, p);
    }
    Subscription Subscribe(const ReactionBase& reaction, Priority p) override {
        return this->Bind(Reaction<T>(reaction), p);
    }

    mutable Parents parents;
    bool active = false;
    bool disposed = false;
};

template <class T>
T AnonymousCell<T>::value() const {
    if (parents.doNotUseDirty) return current();
    if (!parents.dirty) return Value;
    [[maybe_unused]] const T old =
        std::exchange(Value, current()); // goes last, since it may take this cell with it
    parents.dirty = false;
    return Value;
}

template <class T>
void AnonymousCell<T>::Dispose() {
    if (std::exchange(disposed, true)) return;
    Value = T();
    listenGraph = nullptr;
    current = [] { return T(); };
    listen = nullptr;
    parents.Dispose();
}

template <class T>
template <template <class> class Equality>
Subscription AnonymousCell<T>::ListenToParents(const Reaction<T>& reaction, Priority p) {
    const auto update = [cell = this->shared_from_this(), last = value(), reaction]() mutable {
        if (cell->disposed) return;
        const T now = cell->value();
        if (Equality<T>::Equals(now, last)) return;
        last = now;
        reaction(now);
    };
    return parents.ListenUpdates(update, p);
}

} // namespace Quillmoss
