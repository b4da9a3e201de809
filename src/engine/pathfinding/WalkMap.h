#pragma once

#include "engine/pathfinding/GridGraph.h"

#include <cstdint>
#include <vector>

namespace Engine {

/// A set of node tags, as a bit for each: bit 0 is the tag of common floor.
using TagSet = std::uint32_t;
inline constexpr TagSet AllTags = ~TagSet{0};

/// The graph as seen by agents that may cross only certain tags. Other nodes count as walls, whose corners
/// aren't cut.
class WalkMap {
public:
    static constexpr int AnyArea = 0;

    WalkMap(const GridGraph& graph, TagSet tags);

    /// Applies the graph's changes.
    void Refresh();

    const GridGraph& graph() const { return source; }
    GridStepSet steps(int node) const { return allowed[node]; }
    /// The difference in node numbers that a step makes.
    int offset(int step) const { return offsets[step]; }

    /// Returns the number of the node's connected area, or 0 for an unusable node.
    int area(int node) const { return areas[node]; }
    /// Returns the usable node nearest to a position, optionally within one area; -1 if there is none.
    int Nearest(Vector3 position, int area = AnyArea) const;

private:
    void Allow();
    void NumberAreas();

    const GridGraph& source;
    const TagSet crossed;
    std::array<int, 8> offsets;
    int revision;
    std::vector<GridStepSet> allowed;
    std::vector<int> areas;
    std::vector<int> reached; // used by the flood fill
};

} // namespace Engine
