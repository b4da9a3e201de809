#pragma once

#include "reactive/Derive.h"

namespace Quillmoss {

/// The cell of what `map` makes of the cell's value.
template <CellPointer C, class F>
auto Map(const C& cell, F map) {
    return Derive({cell}, [cell = Input(cell), map = std::move(map)] { return map(cell->value()); });
}

} // namespace Quillmoss
