#pragma once

#include "reactive/detail/AnonymousCellCore.h"
#include "reactive/streams/AnonymousStream.h"

#include <cstddef>
#include <memory>
#include <utility>

namespace Quillmoss {

/// A cell that is recomputed from its inputs when it is read after one of them has changed. All operators
/// that derive a cell return one; see Derive.h.
template <class T>
class AnonymousCell : public ICell<T>, public AnonymousCellCore {
    static_assert(alignof(T) <= alignof(std::max_align_t));

public:
    /// The type-erased operations on T. `Equality` decides what counts as a change.
    template <template <class> class Equality = EqualityChecker>
    static const ValueType Type;

    /// Computes its value at most once after each change of an input.
    AnonymousCell(
        ValueFunction<T> value,
        const Cells& inputs,
        Parents::Signals signals = Parents::Signals::Once,
        const ValueType& valueType = Type<>)
        : AnonymousCellCore(*this, valueType, std::move(value), inputs, signals) {}
    /// Computes its value at every read, as do the cells derived from it.
    AnonymousCell(SubscribeFunction<T> subscribe, ValueFunction<T> value)
        : AnonymousCell(std::move(value), Cells()) {
        listen = std::move(subscribe);
    }

    T value() const override;

    EmptyStream& Dirty() override { return parents.dirtyStream; }
    bool IsDirty() const override { return parents.dirty; }
    bool DoNotUseDirty() const override { return parents.doNotUseDirty; }
    int graphLayer() const override { return parents.graphLayer; }
    bool Active() const override { return active; }
    void Active(bool v) override { active = v; }

    /// Releases the functions and resets the value to the default of T, without notifying.
    void Dispose() override;

    std::shared_ptr<ICell<>> AsInput(const std::shared_ptr<ICell<>>&) override { return AsShared(); }

    /// As a stream it sends its value to a new listener at once.
    operator IStream<T>&();

protected:
    mutable T Value{};

private:
    Subscription SubscribeUpdates(const ReactionBase& reaction, Priority p) override {
        return Listen(reaction, p);
    }
    Subscription SubscribeGraphUpdates(const ReactionBase& reaction, Priority p) override {
        return ListenGraph(reaction, p);
    }
};

template <class T>
template <template <class> class Equality>
constexpr AnonymousCellCore::ValueType AnonymousCell<T>::Type = {
    sizeof(T),
    [](void* place) { new (place) T(); },
    [](void* value) { static_cast<T*>(value)->~T(); },
    [](const ICell<>& cell, void* last, const ReactionBase* reaction) {
        T& before = *static_cast<T*>(last);
        const T now = static_cast<const ICell<T>&>(cell).value();
        if (reaction && Equality<T>::Equals(now, before)) return;
        // Release the old value last: its destructor may change the cell again.
        [[maybe_unused]] const T old = std::exchange(before, now);
        if (reaction) reaction->Call(&now);
    },
};

template <class T>
T AnonymousCell<T>::value() const {
    if (!parents.dirty) return Value;
    T now{};
    current(parents, &now);
    if (parents.doNotUseDirty || disposed) return now; // the function may have disposed the cell
    std::swap(Value, now); // released last: the old value's destructor may destroy this cell
    parents.dirty = false;
    return Value;
}

template <class T>
void AnonymousCell<T>::Dispose() {
    if (disposed) return;
    const auto alive = this->weak_from_this().lock(); // releasing the functions may destroy this cell
    End();
    Value = T();
}

template <class T>
AnonymousCell<T>::operator IStream<T>&() {
    if (!stream) {
        const auto bind = [this](const Reaction<T>& reaction, Priority p) { return this->Bind(reaction, p); };
        stream = std::make_unique<AnonymousStream<T>>(bind);
    }
    return static_cast<IStream<T>&>(*stream);
}

// Compiled once, in AnonymousCell.cpp.
extern template class AnonymousCell<int>;
extern template class AnonymousCell<float>;
extern template class AnonymousCell<bool>;
extern template class AnonymousCell<Engine::Text>;

} // namespace Quillmoss
