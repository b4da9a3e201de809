#pragma once

#include "reactive/detail/Derive.h"

#include <any>
#include <memory>
#include <utility>

namespace Quillmoss {

/// The cell of what `map` makes of the cell's value:
///
///     auto isAlive = Map(health, [](int h) { return h > 0; });
template <AnyCell C, class F>
auto Map(const C& cell, F map) {
    return Derive(std::move(map), cell);
}

/// The value for those who don't know its type. Every change makes a new object.
template <AnyCell C>
auto AsObject(const C& cell) {
    return Map(cell, [](const CellValue<C>& value) { return std::make_shared<const std::any>(value); });
}

} // namespace Quillmoss
