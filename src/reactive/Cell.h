#pragma once

#include "reactive/Shadow.h"

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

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

    T value() const override { return Transaction::isRunning() ? ValueInTransaction() : Value; }
    /// Ends all inputs. The derived cells are marked before the value is stored, the listeners called after.
    virtual void value(T v) { Write(std::move(v)); }

    /// Follows the cell that was given last. Those given before can be given again.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell);
    /// Follows a cell beside those, until there is another input stream or cell with a priority.
    void SetInputCell(const std::shared_ptr<ICell<T>>& cell, Priority priority);
    /// The same for a cell that is a member. The last value stays when it's gone.
    void SetInputCell(Cell& cell) { SetInputCell(cell.GetShadow()); }
    void SetInputCell(Cell& cell, Priority priority) { SetInputCell(cell.GetShadow(), priority); }
    /// Takes every value that is sent there.
    void SetInputStream(IStream<T>& stream);
    /// Ends the input stream, or the cell that was given with a priority.
    void ResetInputStream();

    IStream<T>& updates() { return update; }
    IStream<T>& lazyUpdates() { return LazyUpdate(); }
    /// Tells the graph listeners of a change since the last call.
    void RequestLazyUpdate();

    EmptyStream& Dirty() override { return dirtyStream; }
    bool IsDirty() const override { return dirty; }
    int graphLayer() const override { return 0; }
    bool Active() const override { return active; }
    void Active(bool v) override;

    /// Tells nobody. The value is the default of T from then on.
    void Dispose() override;
    bool Disposed() const { return disposed; }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override { return GetShadow(); }

    bool checkEquality = true; ///< otherwise every write is a change

protected:
    /// Stores and tells a value, whether written or taken from an input. False when a listener has destroyed
    /// the cell.
    bool Set(T v);
    /// What `value` does, with the result of `Set`.
    bool Write(T v) {
        if (inputs) inputs->Leave();
        return Set(std::move(v));
    }

    T Value{};
    Stream<T> update;

private:
    struct Pending;

    struct Inputs {
        void Leave() {
            current = nullptr;
            stream.Dispose();
        }

        std::vector<std::shared_ptr<ICell<T>>> cells;
        const ICell<T>* current = nullptr; ///< the one of them that is followed
        ConnectionCollector cellConnections;
        std::shared_ptr<ICell<T>> bound;
        ConnectionCollector stream;
    };

    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) override {
        return update.observer.AddReaction(Reaction<T>(reaction), priority);
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) override {
        return LazyUpdate().observer.AddReaction(Reaction<T>(reaction), priority);
    }

    std::shared_ptr<ICell<T>> GetShadow();

    T ValueInTransaction() const;
    bool SetInTransaction(T v);

    Inputs& GetInputs() {
        if (!inputs) inputs = std::make_unique<Inputs>();
        return *inputs;
    }
    Stream<T>& LazyUpdate() {
        if (!lazyUpdate) lazyUpdate = std::make_unique<Stream<T>>();
        return *lazyUpdate;
    }

    EmptyStream dirtyStream;
    std::unique_ptr<Stream<T>> lazyUpdate;
    std::unique_ptr<Inputs> inputs;
    std::unique_ptr<Pending> pending; ///< what a transaction holds back
    std::shared_ptr<Shadow<T>> shadow;
    bool dirty = true;
    bool active = true;
    bool wasDirty = false; ///< a change hasn't been told, since the cell isn't active
    bool disposed = false;
};

template <class T>
std::shared_ptr<Cell<T>> MakeCell(T initial) {
    return std::make_shared<Cell<T>>(std::move(initial));
}

template <class T>
struct Cell<T>::Pending final : ITransactionable {
    Pending(Cell& owner, T v) : cell(owner), value(std::move(v)) {
        Transaction::RegisterPackedReaction(*this);
    }
    ~Pending() { Transaction::Forget(*this); }

    void Unpack(int priority) override {
        // What was derived from the cell meanwhile may have seen any of the values it had.
        if (priority == 0) cell.dirtyStream.observer.React({});
        if (EqualityChecker<T>::Equals(value, cell.Value)) return;
        cell.update.observer.TransactionUnpackReact(value, priority);
    }
    void TransactionIterationFinished() override {
        const std::unique_ptr<Pending> self = std::move(cell.pending);
        std::swap(cell.Value, value);
    }
    void Discard() override {
        const std::unique_ptr<Pending> self = std::move(cell.pending);
        cell.dirtyStream.observer.React({});
    }

    Cell& cell;
    T value;
};

template <class T>
Cell<T>::~Cell() {
    if (shadow) shadow->Survive(std::move(Value));
}

template <class T>
bool Cell<T>::Set(T v) {
    if (Transaction::hold() || Transaction::performing()) return SetInTransaction(std::move(v));
    if (checkEquality && EqualityChecker<T>::Equals(Value, v)) return true;
    dirty = true;
    if (!dirtyStream.observer.React({})) return false;
    [[maybe_unused]] const T old =
        std::exchange(Value, v); // goes when all have heard, since it may take anything with it
    if (!active) {
        wasDirty = true;
        return true;
    }
    return update.observer.React(v);
}

template <class T>
bool Cell<T>::SetInTransaction(T v) {
    if (checkEquality && EqualityChecker<T>::Equals(pending ? pending->value : Value, v)) return true;
    if (pending) {
        pending->value = std::move(v);
    } else {
        pending = std::make_unique<Pending>(*this, std::move(v));
    }
    if (!Transaction::performing()) return true;
    // Those whose turn has passed hear it, too.
    if (!dirtyStream.observer.React({})) return false;
    for (int priority = 0; priority <= Transaction::currentPriorityUnpack(); ++priority) {
        update.observer.TransactionUnpackReact(pending->value, priority);
    }
    return true;
}

template <class T>
T Cell<T>::ValueInTransaction() const {
    if (Transaction::calculationMode())
        Transaction::AddTouchedCell(const_cast<Cell*>(this)->AsInput(nullptr));
    return pending ? pending->value : Value;
}

template <class T>
void Cell<T>::Active(bool v) {
    if (v == active) return;
    if (v && std::exchange(wasDirty, false) && !update.observer.React(value())) return;
    active = v;
}

template <class T>
void Cell<T>::RequestLazyUpdate() {
    if (std::exchange(dirty, false) && lazyUpdate) lazyUpdate->Send(Value);
}

template <class T>
void Cell<T>::SetInputCell(const std::shared_ptr<ICell<T>>& cell) {
    Inputs& all = GetInputs();
    const ICell<T>* const input = cell.get();
    all.current = input;
    if (std::find(all.cells.begin(), all.cells.end(), cell) != all.cells.end()) {
        Set(cell->value());
        return;
    }
    all.cells.push_back(cell);
    const auto follow = [this, input](const T& v) {
        if (inputs->current == input) Set(v);
    };
    cell->Bind(follow).AddTo(all.cellConnections);
}

template <class T>
void Cell<T>::SetInputCell(const std::shared_ptr<ICell<T>>& cell, Priority priority) {
    ResetInputStream();
    GetInputs().bound = cell;
    cell->Bind([this](const T& v) { Set(v); }, priority).AddTo(inputs->stream);
}

template <class T>
void Cell<T>::SetInputStream(IStream<T>& stream) {
    ResetInputStream();
    stream.Listen([this](const T& v) { Set(v); }).AddTo(GetInputs().stream);
}

template <class T>
void Cell<T>::ResetInputStream() {
    if (!inputs) return;
    inputs->stream.Dispose();
    inputs->bound = nullptr;
}

template <class T>
void Cell<T>::Dispose() {
    if (std::exchange(disposed, true)) return;
    Value = T();
    inputs = nullptr;
    lazyUpdate = nullptr;
    update.observer.Clear();
    dirtyStream.observer.Clear();
}

template <class T>
std::shared_ptr<ICell<T>> Cell<T>::GetShadow() {
    if (!shadow) shadow = std::make_shared<Shadow<T>>(*this);
    return shadow;
}

} // namespace Quillmoss
