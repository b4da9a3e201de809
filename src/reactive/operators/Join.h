#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/operators/Conditions.h"
#include "reactive/operators/Map.h"

#include <concepts>
#include <functional>
#include <memory>
#include <stdexcept>
#include <utility>

/// Operators that flatten a cell or stream of cells or streams. A selector may return a member:
///
///     SelectMany(target, &Player::health)->Bind([this](int h) { Show(h); }).AddTo(connections);
namespace Quillmoss {

/// The value of the cell that this cell holds, which must always be one:
///
///     auto progress = Join(Map(door, [](const auto& door) { return door->openProgress; }));
template <AnyCell C>
requires CellPointer<CellValue<C>>
auto Join(const C& cell) {
    using Inner = CellValue<C>;
    using T = CellValue<Inner>;
    const auto innerOf = [](ICell<Inner>& outer) {
        if (Inner held = outer.value()) return held;
        throw std::logic_error("Join: the cell holds no cell");
    };
    // The outer cell owns the inner cell, which owns the subscriptions. Only subscriptions to the outer cell
    // may therefore hold it strongly.
    const auto source = Input(cell);
    const std::weak_ptr reference = source;
    const auto listen = [reference, innerOf](const Reaction<T>& reaction, Priority p) -> Subscription {
        const auto outer = reference.lock();
        if (!outer) return Subscription::ToNothing();
        const auto both = MakeRef<ListDisposable>(2);
        const auto followed = MakeRef<SingleAssignmentDisposable>();
        const auto last = std::make_shared<T>(innerOf(*outer)->value());
        const auto tell = [=](const T& value) {
            *last = value;
            reaction(value);
        };
        const auto follow = [=] {
            followed->Silence();
            if (both->IsDisposed()) return; // a running delivery may still call this
            followed->Disposable(innerOf(*outer)->ListenUpdates(tell, p));
        };
        const auto change = [=] {
            follow();
            const T value = innerOf(*outer)->value();
            if (!OwnEquality<T>::Equals(value, *last)) tell(value);
        };
        both->Add(followed);
        try {
            follow();
            if (const Subscription changes = outer->ListenUpdates(change, p)) both->Add(changes);
        } catch (...) {
            both->Dispose();
            throw;
        }
        return both;
    };
    const auto value = [reference, innerOf, last = T()]() mutable {
        if (const auto outer = reference.lock()) last = innerOf(*outer)->value();
        return last;
    };
    return Keep(std::make_unique<AnonymousCell<T>>(listen, value), {source, Shared(cell)});
}

/// Passes on the events of the stream that `streams` has sent last, which may be null.
template <AnyStream S>
requires StreamPointer<StreamValue<S>>
auto Join(const S& streams) {
    using T = StreamValue<StreamValue<S>>;
    return DeriveStream<T>([source = Shared(streams)](const Reaction<T>& reaction, Priority p) {
        const auto both = MakeRef<ListDisposable>(2);
        const auto inner = MakeRef<ListDisposable>(1);
        const auto tell = [reaction](const auto&... value) { reaction(value...); };
        const auto follow = [=, turns = 0U](const SharedStream<T>& next) mutable {
            const auto turn = ++turns;
            const Subscription followed = next ? next->Listen(tell, p) : Subscription();
            if (turn != turns)
                return followed.Dispose(); // the stream sent at once, and a newer one replaced it
            inner->Clear();
            if (followed) inner->Add(followed);
        };
        both->Add(inner);
        try {
            both->Add(source->Listen(follow, p));
        } catch (...) {
            both->Dispose();
            throw;
        }
        return both;
    });
}

/// The same for a cell that holds a stream.
template <AnyCell C>
requires StreamPointer<CellValue<C>>
auto Join(const C& cell) { return Join(AsStream(cell)); }

template <class S>
concept CellOrStream = AnyCell<S> || AnyStream<S>;

/// The `Join` of the cells or streams that `selector` returns for each value of `source`.
template <CellOrStream S, class F>
requires(!CellOrStream<F>) auto SelectMany(const S& source, F selector) {
    return Join(Map(source, [selector = std::move(selector)](const auto&... value) {
        return Shared(CallWith(selector, value...));
    }));
}
/// The same for one cell or stream, from the first value of `source` on. A shared `other` lives as long as
/// the result has a listener.
template <CellOrStream S, CellOrStream Other>
auto SelectMany(const S& source, const Other& other) {
    return SelectMany(source, [other = Shared(other)] { return other; });
}
/// Applies `result` to each value of `source` and the values of the cell or stream that `selector` returns
/// for it.
template <CellOrStream S, class F, class G>
auto SelectMany(const S& source, F selector, G result) {
    return SelectMany(source, [selector, result](const auto& outer) {
        return Map(
            CallWith(selector, outer), [result, outer](const auto& value) { return result(outer, value); });
    });
}

} // namespace Quillmoss
