#pragma once

#include "reactive/operators/IsPresent.h"
#include "reactive/operators/StreamOperators.h"

#include <functional>
#include <memory>
#include <utility>

/// Operators that turn cells and conditions on their values into streams:
///
///     Where(health, [](int h) { return h < 20; })->Listen([this] { Warn(); }).AddTo(connections);
///
/// A condition that already holds is sent to a new listener at once.
namespace Quillmoss {

/// The current value, then the value after every change.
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
/// The value whenever the test changes from false to true.
template <AnyCell C, class F = std::identity>
auto Where(const C& cell, F test = {}) {
    using T = CellValue<C>;
    return DeriveStream<T>([values = AsStream(cell), test](const Reaction<T>& reaction, Priority p) {
        const auto pass = [=, held = false](const T& value) mutable {
            // Store first: the reaction may change the cell again.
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

/// Each present value.
template <AnyCell C>
auto EachNotNull(const C& cell) {
    return When(cell, [](const auto& value) { return IsPresent(value); });
}

} // namespace Quillmoss
