#pragma once

#include "reactive/detail/Derive.h"

namespace Quillmoss {

/// As `Bind` and `ListenUpdates`, for a reaction that hears of each change after those who simply listen.
template <AnyCell C>
Subscription LateBind(const C& cell, const Reaction<CellValue<C>>& reaction) {
    return Shared(cell)->Bind(reaction, Priority::Post);
}
template <AnyCell C>
Subscription LateListenUpdates(const C& cell, const Reaction<CellValue<C>>& reaction) {
    return Shared(cell)->ListenUpdates(reaction, Priority::Post);
}

} // namespace Quillmoss
