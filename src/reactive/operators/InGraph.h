#pragma once

#include "reactive/cells/CellsGraph.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>

/// Cells whose changes can be heard in the passes of a graph, for values that change more often than anybody
/// needs to know:
///
///     distance = MergeInGraph(position, updateGraph, target->position, Distance);
///     distance->BindGraph([this](float d) { Show(d); }).AddTo(connections);
///
/// `StepInGraph` does the same for what any other operator derives:
///
///     canTrigger = StepInGraph(MergeAllTrue(canUse, isTargetValid, isInRange), updateGraph);
///
/// `BindGraph` and `ListenGraphUpdates` hear at most once per pass, when it has told those whom the value is
/// computed from. `Bind` and `ListenUpdates` hear of every change at once, as with `Map` and `Merge`.
namespace Quillmoss {

template <AnyCell C, class F>
auto MapInGraph(const C& cell, CellsGraph& graph, F map) {
    return StepInGraph(Derive(std::move(map), cell), graph);
}

template <AnyCell A, AnyCell B, class F>
auto MergeInGraph(const A& a, CellsGraph& graph, const B& b, F merge) {
    return StepInGraph(Derive(std::move(merge), a, b), graph);
}

/// Leaves the graph listeners of a cell that an operator has just derived to a graph.
template <class T>
std::shared_ptr<ICell<T>> StepInGraph(std::shared_ptr<ICell<T>> derived, CellsGraph& graph) {
    static_cast<AnonymousCell<T>&>(*derived).StepIn(graph, AnonymousCell<T>::template Type<>);
    return derived;
}

} // namespace Quillmoss
