#pragma once

#include "reactive/operators/IsPresent.h"
#include "reactive/operators/StreamOperators.h"

#include <functional>
#include <memory>
#include <utility>

/// Cells as streams, and the moments at which their values are such and such:
///
///     Where(health, [](int h) { return h < 20; })->Listen([this] { Warn(); }).AddTo(connections);
///
/// What holds already when somebody begins to listen is sent to that listener at once.
namespace Quillmoss {

/// The value as it is, and after every change.
template <AnyCell C>
auto AsStream(const C& cell) {
    using T = CellValue<C>;
    return DeriveStream<T>(
        [cell = Shared(cell)](const Reaction<T>& r, Priority p) { return cell->Bind(r, p); });
}
/// The value after every change.
template <AnyCell C>
auto UpdateStream(const C& cell) {
    using T = CellValue<C>;
    return DeriveStream<T>(
        [cell = Shared(cell)](const Reaction<T>& r, Priority p) { return cell->ListenUpdates(r, p); });
}

/// Each value for which the test holds. A flag needs no test, here and below.
template <AnyCell C, class F = std::identity>
auto When(const C& cell, F test = {}) {
    return Where(AsStream(cell), std::move(test));
}
/// The first such value only.
template <AnyCell C, class F = std::identity>
auto WhenOnce(const C& cell, F test = {}) {
    return Once(When(cell, std::move(test)));
}
/// The value whenever the test comes to hold, having failed before.
template <AnyCell C, class F = std::identity>
auto Where(const C& cell, F test = {}) {
    using T = CellValue<C>;
    return DeriveStream<T>([values = AsStream(cell), test](const Reaction<T>& reaction, Priority p) {
        const auto pass = [=, held = false](const T& value) mutable {
            // It's stored first, since the reaction may change the cell again.
            const bool holds = std::invoke(test, value);
            if (std::exchange(held, holds) || !holds) return;
            try {
                reaction(value);
            } catch (...) {
                held = false;
                throw;
            }
        };
        return values->Listen(pass, p);
    });
}
/// The same without the value.
template <AnyCell C, class F = std::identity>
std::shared_ptr<IEmptyStream> WhenSatisfy(const C& cell, F test = {}) {
    return Where(cell, std::move(test));
}

/// Each value that is there.
template <AnyCell C>
auto EachNotNull(const C& cell) {
    return When(cell, [](const auto& value) { return IsPresent(value); });
}

} // namespace Quillmoss
