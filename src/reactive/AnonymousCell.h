#pragma once

#include "reactive/ICell.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Quillmoss {

/// A cell that is computed from others, when it is read after one of them has changed. All operators that
/// derive a cell return one; Derive.h tells how. Listened to as a stream, it sends its value at once.
template <class T>
class AnonymousCell final : public ICell<T>,
                            public IStream<T>,
                            public std::enable_shared_from_this<AnonymousCell<T>> {
public:
    using ValueFunction = std::function<T()>;
    using SubscribeFunction = std::function<Subscription(const Reaction<T>& reaction, Priority p)>;

    ValueFunction current;
    SubscribeFunction listen;      ///< how to listen to the cells that it is computed from
    SubscribeFunction listenGraph; ///< the same for graph listeners

    /// Computes its value at every read.
    AnonymousCell(SubscribeFunction subscribe, ValueFunction value)
        : current(std::move(value)), listen(std::move(subscribe)) {}
    /// Computes its value once after each change of a parent. With `once` it tells of being dirty once until
    /// it is read, otherwise at every change of a parent.
    AnonymousCell(const std::vector<std::shared_ptr<ICell<>>>& parents, bool once) : doNotUseDirty(false) {
        for (const auto& parent : parents) {
            layer = std::max(layer, parent->graphLayer() + 1);
            parent->Dirty().Listen([this, once] { MarkDirty(once); }).AddTo(connections);
        }
    }

    T value() const override {
        if (doNotUseDirty) return current();
        if (dirty) {
            Value = current();
            dirty = false;
        }
        return Value;
    }
    EmptyStream& Dirty() override { return dirtyStream; }
    bool IsDirty() const override { return dirty; }
    int graphLayer() const override { return layer; }
    bool Active() const override { return active; }
    void Active(bool v) override { active = v; }

    /// Lets go of everything. It must not be read or listened to any more.
    void Dispose() override {
        if (std::exchange(disposed, true)) return;
        Value = T();
        listenGraph = nullptr;
        current = nullptr;
        listen = nullptr;
        dirtyStream.Dispose();
        connections.Dispose();
    }
    bool Disposed() const { return disposed; }

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override {
        return this->shared_from_this();
    }

private:
    void MarkDirty(bool once) {
        if (once && dirty) return;
        dirty = true;
        dirtyStream.observer.React({}); // now, even in a transaction
    }

    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority p) override {
        return listen(Reaction<T>(reaction), p);
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority p) override {
        return (listenGraph ? listenGraph : listen)(Reaction<T>(reaction), p);
    }
    Subscription Subscribe(const ReactionBase& reaction, Priority p) override {
        return this->Bind(Reaction<T>(reaction), p);
    }

    mutable T Value{};
    mutable bool dirty = true;
    bool doNotUseDirty = true;
    bool active = false;
    bool disposed = false;
    int layer = 0;
    EmptyStream dirtyStream;
    ConnectionCollector connections; ///< to the parents' Dirty
};

} // namespace Quillmoss
