#pragma once

#include "engine/pathfinding/GridGraph.h"

#include <cstdint>
#include <vector>

namespace Engine {

/// A box that may be turned about the up axis.
struct TurnedBox {
    Vector3 center;
    Vector3 size;
    float angle = 0; ///< degrees, clockwise as seen from above
};

/// Builds the graph of a map from the map's boxes.
class GraphBaker {
public:
    std::vector<Bounds> floors;    ///< walkable on top; where they overlap, the highest counts
    std::vector<TurnedBox> blocks; ///< permanent obstacles: walls, furniture, generators, cages
    std::vector<Bounds> gates;     ///< closed until somebody opens them
    std::uint8_t gateTag = 3;
    float nodeSize = 0.5f;

    /// Throws a std::logic_error if there is no floor.
    GridGraph Bake() const;
};

} // namespace Engine
