/*
 * Small builders that turn cells into derived cells, so that a check reads as one expression. The
 * plain ones map a single cell, while the InGraph pair merges several and passes the result
 * through the caller's graph.
 */
#pragma once

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/InGraph.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/LazyCell.h"

#include <functional>

namespace GameCore::Common::Game::Abilities {

// The vocabulary in which abilities and their target statuses write their checks.

inline SharedCell<bool> Constant(bool value) { return StaticCell<bool>::Intern(value); }

template <AnyCell C>
SharedCell<bool> Not(const C& cell) {
    return Map(cell, std::logical_not());
}

template <AnyCell... C>
SharedCell<bool> AllInGraph(CellsGraph& graph, const C&... cells) {
    return StepInGraph(MergeAllTrue(cells...), graph);
}

template <AnyCell... C>
SharedCell<bool> AnyInGraph(CellsGraph& graph, const C&... cells) {
    return StepInGraph(MergeAnyTrue(cells...), graph);
}

// The expected value is copied into the lambda, so the cell doesn't depend on the caller's
// variable.
template <AnyCell C>
SharedCell<bool> Is(const C& cell, CellValue<C> expected) {
    return Map(cell, [expected](CellValue<C> value) { return value == expected; });
}

// Overshoot counts as full: 1.2 gives true, 0.99 gives false.
inline SharedCell<bool> IsFull(const ICell<float>& progress) {
    return Map(progress, [](float value) { return value >= 1; });
}

inline SharedCell<bool> IsEmpty(const ICell<float>& progress) {
    return Map(progress, [](float value) { return value <= 0; });
}

/// Returns what a progress lacks to 1.
inline SharedCell<float> Remainder(const ICell<float>& progress) {
    // Isn't clamped: 0.3 gives 0.7, but 1.2 gives -0.2.
    return Map(progress, [](float value) { return 1 - value; });
}

} // namespace GameCore::Common::Game::Abilities
