#pragma once

#include "reactive/detail/Derive.h"

namespace Quillmoss {

/// Like `Bind` and `ListenUpdates`, at the priority `Post`.
template <AnyCell C>
Subscription LateBind(const C& cell, const Reaction<CellValue<C>>& reaction) {
    return Shared(cell)->Bind(reaction, Priority::Post);
}
template <AnyCell C>
Subscription LateListenUpdates(const C& cell, const Reaction<CellValue<C>>& reaction) {
    return Shared(cell)->ListenUpdates(reaction, Priority::Post);
}

} // namespace Quillmoss
