#pragma once

#include "reactive/cells/Cell.h"
#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <stdexcept>
#include <utility>

/// Cells that remember.
namespace Quillmoss {

/// What the stream's events add up to: `accumulate` makes it from the value so far and each event. Events are
/// taken only while somebody listens to the cell. It has one listener at a time; another one gets a
/// std::logic_error.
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
            // The old value goes last, since it may make the stream send again.
            [[maybe_unused]] const T old = std::exchange(held->value, value);
            reaction(value);
        };
        // A new one, so that an older listener's subscription can't end this one.
        const auto subscription = MakeRef<SingleAssignmentDisposable>();
        held->subscription = subscription;
        subscription->Disposable(stream->Listen(take, p));
        if (held->subscription == subscription) return subscription;
        subscription->Silence(); // the stream has sent at once, and the reaction brought another listener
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
