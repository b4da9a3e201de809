#pragma once

#include "reactive/HeldValue.h"
#include "reactive/ICell.h"

namespace Quillmoss {

/// A cell that has listeners of its own, as what is derived from it holds it: it doesn't keep the cell alive,
/// since it may hang on those listeners, and has the last value afterwards. Such a cell gives it out as its
/// input.
template <class T>
class Shadow final : public ICell<T> {
public:
    explicit Shadow(ICell<T>& source) : cell(&source) {}
    /// To be called when the cell goes.
    void Survive(const T& value) {
        last = HeldCopy<T>(&value);
        cell = nullptr;
    }

    T value() const override { return cell ? cell->value() : *static_cast<const T*>(last.get()); }
    EmptyStream& Dirty() override { return cell ? cell->Dirty() : never; }
    bool IsDirty() const override { return cell && cell->IsDirty(); }
    bool DoNotUseDirty() const override { return cell && cell->DoNotUseDirty(); }
    int graphLayer() const override { return cell ? cell->graphLayer() : 0; }
    bool Active() const override { return cell && cell->Active(); }
    void Active(bool v) override {
        if (cell) cell->Active(v);
    }
    void Dispose() override {
        if (cell) cell->Dispose();
    }

private:
    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) override {
        return cell ? cell->SubscribeUpdates(reaction, priority) : Subscription::ToNothing();
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) override {
        return cell ? cell->SubscribeGraphUpdates(reaction, priority) : Subscription::ToNothing();
    }

    ICell<T>* cell;
    HeldValue last;
    EmptyStream never;
};

} // namespace Quillmoss
