#pragma once

#include "reactive/streams/Stream.h"

#include <functional>
#include <memory>
#include <vector>

namespace Quillmoss {

/// Notifies the listeners of computed cells in passes that its owner starts: layer 0 first, then layer 1, and
/// so on, so that each cell comes after its inputs. Child graphs take part in their parent's passes.
class CellsGraph {
public:
    CellsGraph();
    explicit CellsGraph(CellsGraph& parent);
    CellsGraph(const CellsGraph&) = delete;
    CellsGraph& operator=(const CellsGraph&) = delete;
    ~CellsGraph() { Dispose(); }

    /// Decides before each pass whether this child and its descendants take part. Empty means always.
    std::function<bool()> ParticipateInUpdateCondition;

    /// Runs a pass. To be called on roots.
    void Update();
    void StartUpdateFromLayer(int layer);

    /// Calls the action whenever a pass reaches the layer. Returns an empty subscription after `Dispose`.
    Subscription ListenLayerUpdate(const Action& action, int layer);

    void Dispose();
    bool WasDisposed() const { return wasDisposed; }

    /// A weak reference for objects that may outlive the graph.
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
    const std::shared_ptr<CellsGraph> self{this, [](CellsGraph*) {}}; ///< non-owning; expires with the graph
    std::shared_ptr<UpdateContext> updateContext;
    std::vector<StreamLayer> streams;
    Stream<bool> preparing; ///< tells the children whether this graph takes part
    ConnectionCollector connections;
};

} // namespace Quillmoss
