#pragma once

#include "reactive/detail/CellCore.h"
#include "reactive/detail/Shadow.h"
#include "reactive/streams/AnonymousStream.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// A value that is written, and told to the listeners whenever it really changes.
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
    /// Ends all inputs. The derived cells are marked before the value is stored, the listeners called after.
    virtual void value(T v) { Write(std::move(v)); }

    /// Follows the cell that was given last. Those given before can be given again. That goes on for as long
    /// as somebody holds this cell, or one that is derived from it: to listen isn't enough.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell);
    /// Follows a cell beside those, until there is another input stream or cell with a priority.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell, Priority priority);
    /// The same for a cell that is a member. The last value stays when it's gone.
    void SetInputCell(Cell& cell) { SetInputCell(cell.GetShadow()); }
    void SetInputCell(Cell& cell, Priority priority) { SetInputCell(cell.GetShadow(), priority); }
    /// Takes every value that is sent there.
    void SetInputStream(IStream<T>& stream);
    /// Ends the input stream, or the cell that was given with a priority.
    void ResetInputStream() { core.EndInput(); }

    /// What `ListenUpdates` and `ListenGraphUpdates` hear, as streams.
    std::shared_ptr<IStream<T>> updates();
    std::shared_ptr<IStream<T>> lazyUpdates();
    /// Tells the graph listeners of a change since the last call.
    void RequestLazyUpdate() {
        if (std::exchange(core.dirty, false)) core.lazyUpdate.Send(&Value, Type.copy);
    }

    EmptyStream& Dirty() override { return core.dirtyStream; }
    bool IsDirty() const override { return core.dirty; }
    int graphLayer() const override { return 0; }
    bool Active() const override { return core.active; }
    void Active(bool v) override { core.Activate(v, &Value, Type); }

    /// Tells nobody. The value is the default of T from then on.
    void Dispose() override;
    bool Disposed() const { return core.disposed; }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override {
        return core.shadow ? core.shadow : core.NewShadow(new Shadow<T>(*this));
    }

    bool checkEquality = true; ///< otherwise every write is a change

protected:
    /// Stores and tells a value, whether written or taken from an input. False when a listener has destroyed
    /// the cell.
    bool Set(T v);
    /// What `value` does, with the result of `Set`.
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
    std::shared_ptr<ICell<T>> GetShadow() { return std::static_pointer_cast<ICell<T>>(AsInput(nullptr)); }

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
    // The old value goes when all have heard of the new one, since it may take anything with it.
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
    // The stream may send at once. What that ends takes no subscription any more.
    connection->Add(stream.Listen([this](const T& v) { Set(v); }));
}

template <class T>
std::shared_ptr<IStream<T>> Cell<T>::updates() {
    return std::make_shared<AnonymousStream<T>>(
        [cell = GetShadow()](const Reaction<T>& r, Priority p) { return cell->ListenUpdates(r, p); });
}

template <class T>
std::shared_ptr<IStream<T>> Cell<T>::lazyUpdates() {
    return std::make_shared<AnonymousStream<T>>(
        [cell = GetShadow()](const Reaction<T>& r, Priority p) { return cell->ListenGraphUpdates(r, p); });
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
