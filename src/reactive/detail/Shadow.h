#pragma once

#include "reactive/cells/ICell.h"
#include "reactive/detail/HeldValue.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// Non-owning proxy that derived cells hold, to avoid a reference cycle. It keeps the last value after the
/// cell is destroyed.
template <class T>
class Shadow final : public ICell<T> {
public:
    explicit Shadow(ICell<T>& source) : cell(&source) {}
    /// For a cell that is already destroyed.
    explicit Shadow(HeldValue lastValue) : last(std::move(lastValue)) {}
    /// Called by the cell's destructor.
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
    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>& self) override {
        if (self) return self;
        if (cell) return cell->AsInput(nullptr);
        return std::shared_ptr<ICell<>>(static_cast<ICell<>*>(new Shadow(last))); // shares code among all T
    }

private:
    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority priority) override {
        return cell ? cell->SubscribeUpdates(reaction, priority) : Subscription::ToNothing();
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority priority) override {
        return cell ? cell->SubscribeGraphUpdates(reaction, priority) : Subscription::ToNothing();
    }

    ICell<T>* cell = nullptr;
    HeldValue last;
    EmptyStream never;
};

} // namespace Quillmoss
