#pragma once

#include "reactive/cells/AnonymousCellWithDependencies.h"
#include "reactive/detail/Derive.h"
#include "reactive/operators/IsPresent.h"

#include <functional>
#include <memory>
#include <utility>

namespace Quillmoss {

/// Like `Map`, for a function that returns an object or null. The listeners are notified again when one of
/// the object's cells changes:
///
///     auto bonus = MapWithDeepCells(item, As<ISpeedBonus>, &ISpeedBonus::speed, &ISpeedBonus::active);
///
/// If the input is a constant, that works only while the result is held.
template <AnyCell C, class F, class... G>
auto MapWithDeepCells(const C& cell, F map, G... cellGetters) {
    using T = std::decay_t<std::invoke_result_t<F&, CellValue<C>>>;
    using WithCells = AnonymousCellWithDependencies<T>;
    std::unique_ptr<AnonymousCell<T>> mapped = std::make_unique<WithCells>(
        [input = Input(cell), map = std::move(map)] { return std::invoke(map, input->value()); },
        std::vector<typename WithCells::DependencyGetter>{[cellGetters](const T& object) {
            auto&& dependency = std::invoke(cellGetters, object);
            return IsPresent(dependency) ? Shared(dependency) : nullptr;
        }...},
        Cells{Shared(cell)});
    return Keep(std::move(mapped), {Shared(cell)});
}

} // namespace Quillmoss
