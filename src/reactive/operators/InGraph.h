#pragma once

#include "reactive/cells/CellsGraph.h"
#include "reactive/detail/Derive.h"

#include <memory>
#include <utility>

/// Cells that notify in the passes of a graph, for values that change more often than their listeners need:
///
///     distance = MergeInGraph(position, updateGraph, target->position, Distance);
///     distance->BindGraph([this](float d) { Show(d); }).AddTo(connections);
///
/// `StepInGraph` does the same for what any other operator derives:
///
///     canTrigger = StepInGraph(MergeAllTrue(canUse, isTargetValid, isInRange), updateGraph);
///
/// `BindGraph` and `ListenGraphUpdates` are notified at most once per pass, after the listeners of the
/// inputs. `Bind` and `ListenUpdates` are notified at once, as with `Map` and `Merge`.
namespace Quillmoss {

template <AnyCell C, class F>
auto MapInGraph(const C& cell, CellsGraph& graph, F map) {
    return StepInGraph(Derive(std::move(map), cell), graph);
}

template <AnyCell A, AnyCell B, class F>
auto MergeInGraph(const A& a, CellsGraph& graph, const B& b, F merge) {
    return StepInGraph(Derive(std::move(merge), a, b), graph);
}

/// Lets a graph notify the graph listeners of a newly derived cell.
template <class T>
std::shared_ptr<ICell<T>> StepInGraph(std::shared_ptr<ICell<T>> derived, CellsGraph& graph) {
    static_cast<AnonymousCell<T>&>(*derived).StepIn(graph, AnonymousCell<T>::template Type<>);
    return derived;
}

} // namespace Quillmoss
