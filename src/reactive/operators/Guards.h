#pragma once

#include "reactive/operators/IsPresent.h"
#include "reactive/operators/Map.h"

#include <functional>
#include <utility>

/// A cell with its unwanted values replaced.
namespace Quillmoss {

/// The cell's value while the test holds for it, else `orphan`.
template <AnyCell C, class F>
auto FaceControl(const C& cell, F test, CellValue<C> orphan) {
    return Map(cell, [test = std::move(test), orphan = std::move(orphan)](const CellValue<C>& value) {
        return std::invoke(test, value) ? value : orphan;
    });
}

/// The cell's value if it is present, else `orphan`.
template <AnyCell C>
auto NotNull(const C& cell, CellValue<C> orphan) {
    return FaceControl(
        cell, [](const CellValue<C>& value) { return IsPresent(value); }, std::move(orphan));
}

/// The opposite of a flag.
template <AnyCell C>
auto Not(const C& cell) {
    return Map(cell, [](bool flag) { return !flag; });
}

} // namespace Quillmoss
