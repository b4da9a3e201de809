#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/operators/IsPresent.h"
#include "reactive/operators/Merge.h"

#include <cstdint>
#include <functional>
#include <limits>
#include <stdexcept>
#include <type_traits>
#include <utility>

/// Operators that reduce a list of cells to one cell. `CellsOf` makes the list from objects:
///
///     auto completed = MergeSum(CellsOf(quests, &Quest::completed));
namespace Quillmoss {

/// Whether a test holds for any of the values, or for all of them. Flags need no test.
template <ListOfCells L, class F = std::identity>
auto MergeAnyTrue(const L& cells, F test = {}) {
    return Merge(cells, [test = std::move(test)](const auto& values) {
        for (const auto& value : values) {
            if (std::invoke(test, value)) return true;
        }
        return false;
    });
}
template <ListOfCells L, class F = std::identity>
auto MergeAllTrue(const L& cells, F test = {}) {
    return Merge(cells, [test = std::move(test)](const auto& values) {
        for (const auto& value : values) {
            if (!std::invoke(test, value)) return false;
        }
        return true;
    });
}

/// The same for a few flags: `MergeAnyTrue(canBeUpgraded, canBeCollected, isNew)`.
template <AnyCell... C>
auto MergeAnyTrue(const C&... cells) {
    return MergeAnyTrue(CellPointers<bool>{Shared(cells)...});
}
template <AnyCell... C>
auto MergeAllTrue(const C&... cells) {
    return MergeAllTrue(CellPointers<bool>{Shared(cells)...});
}

/// Whether any value is present and passes the test.
template <ListOfCells L, class F>
auto MergeAnyNotNullAndTrue(const L& cells, F test) {
    return MergeAnyTrue(cells, [test = std::move(test)](const auto& value) {
        return IsPresent(value) && std::invoke(test, value);
    });
}
template <ListOfCells L>
auto MergeAnyNotNull(const L& cells) {
    return MergeAnyTrue(cells, [](const auto& value) { return IsPresent(value); });
}

/// The maximum of `numberOf` over the present values, or `defaultValue` if there is none.
template <ListOfCells L, class F>
auto MergeMaxNullable(const L& cells, F numberOf, float defaultValue) {
    return Merge<OwnEquality>(cells, [numberOf = std::move(numberOf), defaultValue](const auto& values) {
        float maximum = std::numeric_limits<float>::lowest();
        bool seen = false;
        for (const auto& value : values) {
            if (!IsPresent(value)) continue;
            seen = true;
            const float number = std::invoke(numberOf, value);
            if (number > maximum) maximum = number;
        }
        return seen ? maximum : defaultValue;
    });
}
/// The sum of `numberOf` over the present values.
template <ListOfCells L, class F>
auto MergeSumNullable(const L& cells, F numberOf) {
    return Merge(cells, [numberOf = std::move(numberOf)](const auto& values) {
        float sum = 0;
        for (const auto& value : values) {
            if (IsPresent(value)) sum += std::invoke(numberOf, value);
        }
        return sum;
    });
}

/// The sum of all values, ints or floats. Reading an int sum that overflows throws a std::overflow_error.
template <ListOfCells L>
auto MergeSum(const L& cells) {
    using T = CellValue<Element<L>>;
    using Wide = std::conditional_t<std::is_same_v<T, int>, std::int64_t, double>;
    return Merge<OwnEquality>(cells, [](const auto& values) {
        Wide sum = 0;
        for (const T value : values) sum += static_cast<Wide>(value);
        if constexpr (std::is_same_v<T, int>) {
            if (sum != static_cast<int>(sum)) throw std::overflow_error("MergeSum: no int holds the sum");
        }
        return static_cast<T>(sum);
    });
}
/// The same for a few cells: `MergeSumParams(base, bonus)`.
template <AnyCell C, AnyCell... More>
auto MergeSumParams(const C& cell, const More&... more) {
    return MergeSum(CellPointers<CellValue<C>>{Shared(cell), Shared(more)...});
}
/// The sum of the values as they are now, each step rounded.
template <ListOfCells L>
float Sum(const L& cells) {
    float sum = 0;
    for (const auto& cell : cells) sum += Shared(cell)->value();
    return sum;
}

/// The number of objects whose flag `conditionOf` is set:
///
///     auto wounded = MergeIntoConditionalCounter(survivors, &PlayerObject::isWounded);
template <AnyList L, class F>
auto MergeIntoConditionalCounter(const L& carriers, F conditionOf) {
    return Merge(CellsOf(carriers, std::move(conditionOf)), [](const auto& conditions) {
        int count = 0;
        for (const bool holds : conditions) count += holds;
        return count;
    });
}

} // namespace Quillmoss
