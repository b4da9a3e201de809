#pragma once

#include "reactive/detail/Derive.h"

#include <any>
#include <memory>
#include <utility>

namespace Quillmoss {

/// Derives a cell by applying `map` to the cell's value:
///
///     auto isAlive = Map(health, [](int h) { return h > 0; });
template <AnyCell C, class F>
auto Map(const C& cell, F map) {
    return Derive(std::move(map), cell);
}

/// The value without its type. Every change creates a new object.
template <AnyCell C>
auto AsObject(const C& cell) {
    return Map(cell, [](const CellValue<C>& value) { return std::make_shared<const std::any>(value); });
}

} // namespace Quillmoss
