#pragma once

#include "engine/core/math/Bounds.h"

#include <vector>

namespace Engine {

/// A place on a grid, in nodes: node (x, z) covers x to x + 1 and z to z + 1.
struct GridPoint {
    float x = 0;
    float z = 0;
};

/// How a grid of square nodes lies in the scene. Nodes are numbered along x, then along z.
struct GridLayout {
    static constexpr int MaxSide = 4096; ///< in nodes; more than any map has

    int width = 0; ///< nodes along x
    int depth = 0; ///< nodes along z
    float nodeSize = 0.5f;
    float left = 0;   ///< the scene's x where the grid begins
    float bottom = 0; ///< the scene's z where it begins

    int nodeCount() const { return width * depth; }

    GridPoint ToGrid(Vector3 position) const;
    Vector3 ToScene(GridPoint point, float height) const;

    GridPoint Center(int node) const;
    /// The place on a node that is nearest to a point, slightly inside the node's border.
    GridPoint Clamp(GridPoint point, int node) const;
    /// The node that covers a position; -1 outside the grid.
    int NodeAt(Vector3 position) const;
    /// Returns all nodes that a box overlaps, seen from above.
    std::vector<int> NodesIn(const Bounds& box) const;
};

} // namespace Engine
