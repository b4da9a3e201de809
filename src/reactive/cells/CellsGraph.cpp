/*
 * Runs update passes over a tree of graphs that share one `UpdateContext`. The root sets the range
 * of layers, then `preparing` goes down the tree, where descendants decide whether they take part
 * and raise `endLayer` to their own `roof`. Only then does the context send the layer numbers,
 * which each graph passes on to its listeners of that layer.
 */
#include "reactive/cells/CellsGraph.h"

#include <algorithm>
#include <utility>

namespace Quillmoss {

CellsGraph::CellsGraph() : CellsGraph(std::make_shared<UpdateContext>()) {}

CellsGraph::CellsGraph(CellsGraph& parent) : CellsGraph(parent.updateContext) {
    isRoot = false;
    parent.preparing.Listen([this](bool takesPart) { PrepareWithParent(takesPart); }).AddTo(connections);
}

CellsGraph::CellsGraph(std::shared_ptr<UpdateContext> context) : updateContext(std::move(context)) {
    updateContext->updatingLayer.Listen([this](int layer) { UpdateLayer(layer); }).AddTo(connections);
}

void CellsGraph::Update() { StartUpdateFromLayer(0); }

void CellsGraph::StartUpdateFromLayer(int layer) {
    if (wasDisposed) return;
    // Held locally because a listener may destroy this graph during the pass.
    const std::shared_ptr<UpdateContext> context = updateContext;
    context->curLayer = layer;
    context->endLayer = roof;
    updating = true;
    preparing.Send(true);
    context->Update();
}

void CellsGraph::PrepareWithParent(bool parentTakesPart) {
    if (wasDisposed) return; // another graph's condition may have disposed this one
    updating = parentTakesPart && (!ParticipateInUpdateCondition || ParticipateInUpdateCondition());
    if (parentTakesPart) updateContext->endLayer = std::max(updateContext->endLayer, roof);
    // Sent even when false, or descendants would keep `updating` from an earlier pass.
    preparing.Send(updating);
}

// With `endLayer` at 3, a nested pass leaves `curLayer` at 4, so the outer loop steps to 5 and
// ends too.
void CellsGraph::UpdateContext::Update() {
    // Listeners may start another pass, which moves the position of this one.
    for (; curLayer <= endLayer && !disposed; ++curLayer) updatingLayer.Send(curLayer);
}

void CellsGraph::UpdateLayer(int layer) {
    if (!updating || layer > roof) return;
    if (EmptyStream* stream = FindLayer(layer)) stream->Send();
}

Subscription CellsGraph::ListenLayerUpdate(const Action& action, int layer) {
    if (wasDisposed) return {};
    // Never lowered. A layer above the `endLayer` of a running pass has to wait for the next one.
    roof = std::max(roof, layer);
    EmptyStream* stream = FindLayer(layer);
    // The stream is allocated separately so that growing the vector doesn't move one that is
    // sending.
    if (!stream) stream = streams.emplace_back(layer, std::make_unique<EmptyStream>()).stream.get();
    return stream->Listen(action);
}

EmptyStream* CellsGraph::FindLayer(int layer) const {
    for (const StreamLayer& each : streams) {
        if (each.layer == layer) return each.stream.get();
    }
    return nullptr;
}

void CellsGraph::Dispose() {
    if (std::exchange(wasDisposed, true)) return;
    connections.Dispose();
    ParticipateInUpdateCondition = nullptr;
    // A child leaves the context running for the rest of the tree.
    if (isRoot) {
        updateContext->disposed = true;
        updateContext->updatingLayer.Dispose();
    }
    preparing.Dispose();
    streams.clear();
}

} // namespace Quillmoss
