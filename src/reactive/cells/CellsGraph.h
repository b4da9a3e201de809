#pragma once

#include "reactive/streams/Stream.h"

#include <functional>
#include <memory>
#include <vector>

namespace Quillmoss {

/// Calls the listeners of computed cells in passes, at the moments that its owner chooses: first those of
/// layer 0, then those of layer 1, and so on, so that each cell is told after all that it's computed from.
/// Child graphs take part in the passes of their parent.
class CellsGraph {
public:
    CellsGraph();
    explicit CellsGraph(CellsGraph& parent);
    CellsGraph(const CellsGraph&) = delete;
    CellsGraph& operator=(const CellsGraph&) = delete;
    ~CellsGraph() { Dispose(); }

    /// Asked before each pass whether this child takes part, and with it its own children. Absent: it does.
    std::function<bool()> ParticipateInUpdateCondition;

    /// Runs a pass. To be called on roots.
    void Update();
    void StartUpdateFromLayer(int layer);

    /// Calls the action whenever a pass comes to the layer. An absent subscription once the graph is
    /// disposed.
    Subscription ListenLayerUpdate(const Action& action, int layer);

    void Dispose();
    bool WasDisposed() const { return wasDisposed; }

    /// The graph for those who may outlive it.
    std::weak_ptr<CellsGraph> AsReference() const { return self; }

private:
    /// The state of the passes over one tree.
    struct UpdateContext {
        void Update();

        int curLayer = 0;
        int endLayer = 0;
        Stream<int> updatingLayer;
        bool disposed = false;
    };
    struct StreamLayer {
        int layer;
        std::unique_ptr<EmptyStream> stream;
    };

    explicit CellsGraph(std::shared_ptr<UpdateContext> context);
    EmptyStream* FindLayer(int layer) const;
    void PrepareWithParent(bool parentTakesPart);
    void UpdateLayer(int layer);

    bool updating = false; ///< takes part in the current pass
    bool wasDisposed = false;
    bool isRoot = true;
    int roof = 0; ///< the highest layer that ever had a listener
    const std::shared_ptr<CellsGraph> self{this, [](CellsGraph*) {}}; ///< ends with the graph, not it
    std::shared_ptr<UpdateContext> updateContext;
    std::vector<StreamLayer> streams;
    Stream<bool> preparing; ///< tells the children whether this graph takes part
    ConnectionCollector connections;
};

} // namespace Quillmoss
