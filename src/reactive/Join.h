#pragma once

#include "reactive/Conditions.h"
#include "reactive/EqualityRules.h"
#include "reactive/Map.h"

#include <memory>
#include <stdexcept>
#include <utility>

/// What a cell holds, when that is a cell or a stream itself.
namespace Quillmoss {

/// The value of the cell that this cell holds, which must always be one:
///
///     auto progress = Join(Map(door, [](const auto& door) { return door->openProgress; }));
template <AnyCell C>
requires CellPointer<CellValue<C>>
auto Join(const C& cell) {
    using T = CellValue<CellValue<C>>;
    const auto outer = Input(cell);
    const auto inner = [outer] {
        if (const auto held = outer->value()) return held;
        throw std::logic_error("Join: the cell holds no cell");
    };
    const auto listen = [outer, inner](const Reaction<T>& reaction, Priority p) {
        const auto both = MakeRef<ListDisposable>(2);
        const auto followed = MakeRef<SingleAssignmentDisposable>();
        const auto last = std::make_shared<T>(inner()->value());
        const auto tell = [=](const T& value) {
            *last = value;
            reaction(value);
        };
        const auto follow = [=] {
            followed->Silence();
            if (both->IsDisposed()) return; // and yet called by a delivery that was running
            followed->Disposable(inner()->ListenUpdates(tell, p));
        };
        const auto change = [=] {
            follow();
            const T value = inner()->value();
            if (!OwnEquality<T>::Equals(value, *last)) tell(value);
        };
        follow();
        both->Add(followed);
        if (const Subscription changes = outer->ListenUpdates(change, p)) both->Add(changes);
        return both;
    };
    return Keep(
        std::make_shared<AnonymousCell<T>>(listen, [inner] { return inner()->value(); }), Shared(cell));
}

/// What is sent by the stream that this cell holds, if it holds one.
template <AnyCell C>
requires StreamPointer<CellValue<C>>
auto Join(const C& cell) { return Join(AsStream(cell)); }

/// The `Join` of the cells or streams that `selector` gives for the cell's value.
template <AnyCell C, class F>
auto SelectMany(const C& cell, F selector) {
    return Join(Map(cell, std::move(selector)));
}

} // namespace Quillmoss
