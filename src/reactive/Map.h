#pragma once

#include "reactive/Derive.h"

namespace Quillmoss {

/// The cell of what `map` makes of the cell's value:
///
///     auto isAlive = Map(health, [](int h) { return h > 0; });
template <AnyCell C, class F>
auto Map(const C& cell, F map) {
    return Derive(std::move(map), cell);
}

} // namespace Quillmoss
