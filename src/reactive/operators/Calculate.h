#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// The cell of what a formula gives, which needn't name its cells:
///
///     auto total = Calculate([this] { return price.value() * count.value(); });
///
/// It runs the formula at every read. Its listeners hear of changes of those value cells that the first run
/// has read, and it keeps none of them alive.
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
            // The old value goes last, since it may change the cells again.
            [[maybe_unused]] const T old = std::exchange(record->lastValue, now);
            reaction(now);
        };
        for (const auto& input : inputs) record->Add(input->OnChanged(tell, p));
        return record;
    };
    return Keep(std::make_unique<AnonymousCell<T>>(listen, formula), {});
}

} // namespace Quillmoss
