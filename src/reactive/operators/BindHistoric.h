#pragma once

#include "reactive/detail/Derive.h"

#include <utility>

namespace Quillmoss {

/// As `Bind`, for a reaction that takes the value before each change and the one after it. The first call
/// gets the present value twice.
///
///     BindHistoric(state, [this](State before, State now) { Play(before, now); }).AddTo(connections);
template <class T, class F>
Subscription BindHistoric(const ICell<T>& cell, F reaction, Priority p = Priority::Normal) {
    const auto tell = [reaction = std::move(reaction), last = cell.value()](const T& now) mutable {
        // Store first: the reaction may change the cell again.
        const T before = std::exchange(last, now);
        try {
            reaction(before, now);
        } catch (...) {
            last = before;
            throw;
        }
    };
    return cell.Bind(tell, p);
}
template <CellPointer C, class F>
Subscription BindHistoric(const C& cell, F reaction, Priority p = Priority::Normal) {
    return BindHistoric(*Shared(cell), std::move(reaction), p);
}

} // namespace Quillmoss
