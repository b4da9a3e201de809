#pragma once

#include "reactive/cells/Cell.h"
#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <stdexcept>
#include <utility>

/// Cells that store the values of another source.
namespace Quillmoss {

/// Folds the stream's events into a cell, but only while the cell has a listener. A second listener at the
/// same time throws a std::logic_error.
template <AnyStream S, class T, class F>
auto Accumulate(const S& stream, T initial, F accumulate) {
    struct Held {
        T value;
        Ref<SingleAssignmentDisposable> subscription = MakeRef<SingleAssignmentDisposable>();
    };
    const auto held = std::make_shared<Held>(Held{std::move(initial)});
    const auto listen = [held, accumulate = std::move(accumulate), stream = Input(stream)](
                            const Reaction<T>& reaction, Priority p) -> Subscription {
        if (held->subscription->Disposable().isHeard()) throw std::logic_error("Disposable is already set");
        const auto take = [=](const auto&... event) {
            const T value = accumulate(held->value, event...);
            if (OwnEquality<T>::Equals(value, held->value)) return;
            // Release the old value last: its destructor may make the stream send again.
            [[maybe_unused]] const T old = std::exchange(held->value, value);
            reaction(value);
        };
        // A new holder, so that disposing an earlier subscription doesn't affect this one.
        const auto subscription = MakeRef<SingleAssignmentDisposable>();
        held->subscription = subscription;
        subscription->Disposable(stream->Listen(take, p));
        if (held->subscription == subscription) return subscription;
        subscription->Silence(); // the stream sent at once, and the reaction added another listener
        throw std::logic_error("Disposable is already set");
    };
    return Keep(std::make_unique<AnonymousCell<T>>(listen, [held] { return held->value; }), {Shared(stream)});
}

/// The same for the last event.
template <AnyStream S>
auto Hold(const S& stream, StreamValue<S> initial) {
    using T = StreamValue<S>;
    return Accumulate(stream, std::move(initial), [](const T&, const T& event) { return event; });
}

/// A value cell that follows the given one until it's written.
template <AnyCell C>
auto Materialize(const C& cell) {
    const auto copy = std::make_shared<Cell<CellValue<C>>>();
    copy->SetInputCell(Shared(cell));
    return copy;
}

} // namespace Quillmoss
