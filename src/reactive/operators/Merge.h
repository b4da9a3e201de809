#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/CellValues.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

/// Operators that combine several cells. The result is recomputed when it is read after a change, and
/// notifies only if its value differs. Two writes in a row are two changes.
namespace Quillmoss {

/// Derives a cell by applying `merge` to the values of a few cells:
///
///     auto affordable = Merge(gold, price, [](int have, int cost) { return have >= cost; });
template <AnyCell A, AnyCell B, class F>
auto Merge(const A& a, const B& b, F merge) {
    return Derive(std::move(merge), a, b);
}
template <AnyCell A, AnyCell B, AnyCell C, class F>
auto Merge(const A& a, const B& b, const C& c, F merge) {
    return Derive(std::move(merge), a, b, c);
}
template <AnyCell A, AnyCell B, AnyCell C, AnyCell D, class F>
auto Merge(const A& a, const B& b, const C& c, const D& d, F merge) {
    return Derive(std::move(merge), a, b, c, d);
}

/// The same for a list of cells. `merge` iterates over their values, and may stop early:
///
///     auto taken = Merge(seats, [](const auto& all) { return std::ranges::count(all, Seat::Taken); });
template <template <class> class Equality = EqualityChecker, ListOfCells L, class F>
auto Merge(const L& cells, F merge) {
    Cells inputs = AllOf(cells);
    const CellValues<CellValue<Element<L>>> values(inputs);
    return DeriveFromList<Equality>(
        std::move(inputs), [values, merge = std::move(merge)] { return merge(values); });
}

/// All values of a list of cells. Notifies after every change of any of them.
template <ListOfCells L>
auto ToCellOfCollection(const L& cells) {
    return Merge<NeverEqual>(cells, [](const auto& values) { return values; });
}
/// The same for objects that each have a cell: `ToCellOfCollection(doors, &Door::isOpen)`.
template <AnyList L, class G>
auto ToCellOfCollection(const L& objects, G cellOf) {
    return ToCellOfCollection(CellsOf(objects, std::move(cellOf)));
}

/// Returns a function that returns those of the objects that are still alive.
template <class O>
auto Remember(const std::vector<O>& objects) {
    return [objects]() -> const std::vector<O>& { return objects; };
}
template <class O>
requires IsSharedPointer<O>
auto Remember(const std::vector<O>& objects) {
    return [objects = std::vector<typename O::weak_type>(objects.begin(), objects.end())] {
        std::vector<O> living;
        for (const auto& object : objects) {
            if (O alive = object.lock()) living.push_back(std::move(alive));
        }
        return living;
    };
}

/// The same for objects that each have a cell. `merge` iterates over the objects:
///
///     auto door = Merge(doors, &Door::isOpen, [](const auto& all) { return NearestOpen(all); });
///
/// Shared objects are held weakly, except for the result. Destroyed ones are skipped.
template <AnyList L, class G, class F>
auto Merge(const L& objects, G cellOf, F merge) {
    const auto cells = CellsOf(objects, std::move(cellOf));
    const auto living = Remember(std::vector<Element<L>>(std::begin(objects), std::end(objects)));
    return DeriveFromList(
        Cells(cells.begin(), cells.end()), [living, merge = std::move(merge)] { return merge(living()); });
}

} // namespace Quillmoss
