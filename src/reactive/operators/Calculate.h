#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// Derives a cell from a formula without naming its inputs:
///
///     auto total = Calculate([this] { return price.value() * count.value(); });
///
/// The formula runs at every read. Listeners are notified of changes in the value cells that its first run
/// read. Those cells are not kept alive.
template <class F>
auto Calculate(F formula) {
    using T = ResultOf<F>;
    const auto listen = [inputs = Transaction::Trace([&] { formula(); }),
                         formula](const Reaction<T>& reaction, Priority p) -> Subscription {
        const auto record = MakeRef<CellJoinDisposable<T>>(inputs.size());
        record->lastValue = formula();
        const Action tell = [formula, reaction, record] {
            const T now = formula();
            if (OwnEquality<T>::Equals(now, record->lastValue)) return;
            // Release the old value last: its destructor may change the cells again.
            [[maybe_unused]] const T old = std::exchange(record->lastValue, now);
            reaction(now);
        };
        for (const auto& input : inputs) record->Add(input->OnChanged(tell, p));
        return record;
    };
    return Keep(std::make_unique<AnonymousCell<T>>(listen, formula), {});
}

} // namespace Quillmoss
