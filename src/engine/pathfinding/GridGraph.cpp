/*
 * Keeps the nodes of a grid and the steps that connect them. The constructor connects neighbouring
 * floor nodes once. After that SetWalkable changes only states, so a gate can close and open again
 * with its connections intact, while OpenPassage also adds connections, even through solid nodes.
 */
#include "engine/pathfinding/GridGraph.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Engine {

GridGraph::GridGraph(const GridLayout& layout, std::vector<GridNode> nodes)
    : grid(layout), all(std::move(nodes)) {
    if (static_cast<int>(all.size()) != grid.nodeCount())
        throw std::logic_error("a grid graph needs a node for each place of its layout");
    for (int node = 0; node < grid.nodeCount(); ++node) {
        unsigned connections = 0;
        // Each of the eight steps has its own bit, so step 3 adds 8. Beyond the edge, IsFloor is
        // asked about -1.
        for (int step = 0; IsFloor(node) && step < 8; ++step)
            if (IsFloor(Neighbor(node, step))) connections |= 1u << step;
        all[node].connections = static_cast<GridStepSet>(connections);
        all[node].shortDiagonals = 0;
    }
}

void GridGraph::SetWalkable(const Bounds& box, bool walkable) {
    for (const int node : grid.NodesIn(box))
        if (all[node].state != NodeState::Solid)
            all[node].state = walkable ? NodeState::Open : NodeState::Closed;
    ++changes;
}

void GridGraph::OpenPassage(const Bounds& box, std::uint8_t tag) {
    const auto open = [&](int node) {
        all[node].state = NodeState::Open;
        all[node].tag = tag;
    };
    // Marks a diagonal as short as well, which makes it cheaper than its usual square root of 2.
    const auto connect = [&](int node, int step) {
        const auto bit = static_cast<GridStepSet>(1 << step);
        all[node].connections |= bit;
        if (IsDiagonal(step)) all[node].shortDiagonals |= bit;
    };

    const std::vector<int> nodes = grid.NodesIn(box);
    // The first and last node are needed below.
    if (nodes.empty()) return;
    for (const int node : nodes) {
        open(node);
        for (int step = 0; step < 8; ++step) {
            const int neighbor = Neighbor(node, step);
            if (neighbor < 0) continue;
            // The neighbours open too, so a box over a single inner node opens nine.
            open(neighbor);
            connect(node, step);
            // Each node stores only its own outgoing steps, so the way back needs a bit of its
            // own.
            connect(neighbor, OppositeStep(step));
        }
    }

    // The most diagonal steps that lead straight across the passage and its neighbours. A path that winds
    // there saves no more, since every step costs at least 1.
    const int diagonals = 2 +
        std::min(nodes.back() % grid.width - nodes.front() % grid.width,
                 nodes.back() / grid.width - nodes.front() / grid.width);
    // For 3 x 5 nodes, the smaller difference is 2, so 4 diagonals save about 1.66 in all. The sum
    // grows with each call, as one path may cross several passages.
    saved += static_cast<float>(diagonals) * (std::numbers::sqrt2_v<float> - 1);
    ++changes;
}

int GridGraph::Neighbor(int node, int step) const {
    const int x = node % grid.width + GridSteps[step].x;
    const int z = node / grid.width + GridSteps[step].z;
    // Both coordinates are checked, since the index alone would wrap: in a grid 10 wide, the step
    // right from node 9 would land on node 10, at the start of the next row.
    return x >= 0 && x < grid.width && z >= 0 && z < grid.depth ? z * grid.width + x : -1;
}

} // namespace Engine
