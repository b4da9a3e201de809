#pragma once

#include "reactive/cells/EqualityRules.h"
#include "reactive/detail/CellValues.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

/// One cell made of several. It's computed when it's read after one of them has changed, and its listeners
/// hear of real changes only. Two cells that are written one after the other are two changes.
namespace Quillmoss {

/// The cell of what `merge` makes of the values of a few cells:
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

/// The same for a list of cells. `merge` walks their values, and may stop where it knows enough:
///
///     auto taken = Merge(seats, [](const auto& all) { return std::ranges::count(all, Seat::Taken); });
template <template <class> class Equality = EqualityChecker, ListOfCells L, class F>
auto Merge(const L& cells, F merge) {
    Cells inputs = AllOf(cells);
    const CellValues<CellValue<Element<L>>> values(inputs);
    return DeriveFromList<Equality>(
        std::move(inputs), [values, merge = std::move(merge)] { return merge(values); });
}

/// All values of a list of cells, told anew after every change of any of them.
template <ListOfCells L>
auto ToCellOfCollection(const L& cells) {
    return Merge<NeverEqual>(cells, [](const auto& values) { return values; });
}

/// The objects, to be had by a call as long as they live.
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

/// The same for objects of which each has a cell. `merge` walks the objects:
///
///     auto door = Merge(doors, &Door::isOpen, [](const auto& all) { return NearestOpen(all); });
///
/// It keeps no shared object alive but the one that it gives. Those that are gone are left out.
template <AnyList L, class G, class F>
auto Merge(const L& objects, G cellOf, F merge) {
    const auto cells = CellsOf(objects, std::move(cellOf));
    const auto living = Remember(std::vector<Element<L>>(std::begin(objects), std::end(objects)));
    return DeriveFromList(
        Cells(cells.begin(), cells.end()), [living, merge = std::move(merge)] { return merge(living()); });
}

} // namespace Quillmoss
