#pragma once

#include "reactive/detail/CellCore.h"
#include "reactive/detail/Shadow.h"
#include "reactive/streams/AnonymousStream.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// A writable value that notifies its listeners whenever it changes.
template <class T>
class Cell : public ICell<T> {
public:
    Cell() = default;
    explicit Cell(T initial) : Value(std::move(initial)) {}
    Cell(const Cell&) = delete;
    Cell& operator=(const Cell&) = delete;
    ~Cell() override;

    T value() const override {
        if (Transaction::calculationMode()) Transaction::AddTouchedCell(*this);
        return Value;
    }
    /// Disconnects all inputs. Derived cells are marked dirty before the store, listeners are called after
    /// it.
    virtual void value(T v) { Write(std::move(v)); }

    /// Follows the cell that was given last; an earlier one can be given again. Following lasts while this
    /// cell or one derived from it is held: a subscription alone doesn't keep it alive.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell);
    /// Follows one more cell, until it is replaced by an input stream or another cell with a priority.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell, Priority priority);
    /// Overloads for a cell given by reference. The last value stays when that cell is destroyed.
    template <std::derived_from<ICell<T>> C>
    void SetInputCell(const C& cell) {
        SetInputCell(ProxyOf(cell));
    }
    template <std::derived_from<ICell<T>> C>
    void SetInputCell(const C& cell, Priority priority) {
        SetInputCell(ProxyOf(cell), priority);
    }
    /// Stores every value that the stream sends.
    void SetInputStream(IStream<T>& stream);
    /// Disconnects the input stream, or the cell that was given with a priority.
    void ResetInputStream() { core.EndInput(); }

    /// The notifications of `ListenUpdates` and `ListenGraphUpdates`, as streams.
    std::shared_ptr<IStream<T>> updates();
    std::shared_ptr<IStream<T>> lazyUpdates();
    /// Notifies the graph listeners if the value has changed since the last call.
    void RequestLazyUpdate() {
        if (std::exchange(core.dirty, false)) core.lazyUpdate.Send(&Value, Type.copy);
    }

    EmptyStream& Dirty() override { return core.dirtyStream; }
    bool IsDirty() const override { return core.dirty; }
    int graphLayer() const override { return 0; }
    bool Active() const override { return core.active; }
    void Active(bool v) override { core.Activate(v, &Value, Type); }

    /// Drops all listeners and resets the value to the default of T, without notifying.
    void Dispose() override;
    bool Disposed() const { return core.disposed; }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override {
        return core.shadow ? core.shadow : core.NewShadow(new Shadow<T>(*this));
    }

    bool checkEquality = true; ///< otherwise every write is a change

protected:
    /// Stores a value and notifies the listeners. Returns false if a listener has destroyed the cell.
    bool Set(T v);
    /// Disconnects all inputs, then calls `Set`.
    bool Write(T v) {
        const auto input = core.LeaveAllInputs();
        return Set(std::move(v));
    }

    T Value{};

private:
    static constexpr CellCore::ValueType Type = {
        HeldCopy<T>,
        [](const void* a, const void* b) {
            return EqualityChecker<T>::Equals(*static_cast<const T*>(a), *static_cast<const T*>(b));
        },
        [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
    };

    T committedValue() const override {
        const void* committed = core.committed();
        return committed ? *static_cast<const T*>(committed) : Value;
    }
    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) override {
        return core.update.AddReaction(reaction, priority);
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) override {
        return core.lazyUpdate.AddReaction(reaction, priority);
    }
    static std::shared_ptr<ICell<T>> ProxyOf(const ICell<T>& cell) {
        return std::static_pointer_cast<ICell<T>>(const_cast<ICell<T>&>(cell).AsInput(nullptr));
    }

    CellCore core;
};

template <class T>
std::shared_ptr<Cell<T>> MakeCell(T initial) {
    return std::make_shared<Cell<T>>(std::move(initial));
}

template <class T>
Cell<T>::~Cell() {
    if (core.shadow) static_cast<Shadow<T>&>(*core.shadow).Survive(Value);
}

template <class T>
bool Cell<T>::Set(T v) {
    if (checkEquality && EqualityChecker<T>::Equals(Value, v)) return true;
    if (!core.BeforeChange(&Value, Type)) return false;
    // Release the old value after the notification: its destructor may destroy this cell.
    [[maybe_unused]] const T old = std::exchange(Value, v);
    return core.AfterChange(&v, Type);
}

template <class T>
void Cell<T>::SetInputCell(const std::shared_ptr<ICell<T>>& cell) {
    if (core.Follow(cell)) {
        const auto follow = [this, input = cell.get()](const T& v) {
            if (core.isFollowed(input)) Set(v);
        };
        cell->ListenUpdates(follow).AddTo(core.followedConnections());
    }
    Set(cell->value()); // last, since a listener may end this input, or destroy the cell
}

template <class T>
void Cell<T>::SetInputCell(const std::shared_ptr<ICell<T>>& cell, Priority priority) {
    const auto old = core.EndInput();
    core.SetInput(cell->ListenUpdates([this](const T& v) { Set(v); }, priority), cell);
    Set(cell->value());
}

template <class T>
void Cell<T>::SetInputStream(IStream<T>& stream) {
    const auto connection = MakeRef<ListDisposable>(1);
    const auto old = core.EndInput();
    core.SetInput(connection);
    // The stream may send inside `Listen`; if that disposes `connection`, the subscription is disposed too.
    connection->Add(stream.Listen([this](const T& v) { Set(v); }));
}

template <class T>
std::shared_ptr<IStream<T>> Cell<T>::updates() {
    return std::make_shared<AnonymousStream<T>>(
        [cell = ProxyOf(*this)](const Reaction<T>& r, Priority p) { return cell->ListenUpdates(r, p); });
}

template <class T>
std::shared_ptr<IStream<T>> Cell<T>::lazyUpdates() {
    return std::make_shared<AnonymousStream<T>>(
        [cell = ProxyOf(*this)](const Reaction<T>& r, Priority p) { return cell->ListenGraphUpdates(r, p); });
}

template <class T>
void Cell<T>::Dispose() {
    if (core.disposed) return;
    [[maybe_unused]] const T old = std::exchange(Value, T());
    core.Dispose();
}

// Compiled once, in Cell.cpp.
extern template class Cell<int>;
extern template class Cell<float>;
extern template class Cell<bool>;
extern template class Cell<Engine::Text>;

} // namespace Quillmoss
