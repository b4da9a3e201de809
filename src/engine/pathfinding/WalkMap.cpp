/*
 * Derives from the graph which steps an agent with certain tags may take, and which nodes it can
 * reach from one another. Allow computes the steps and marks the usable nodes, then NumberAreas
 * floods over those steps, so the two have to run in this order. Both are repeated in full when
 * the graph's revision has changed. Area numbers may differ afterwards and shouldn't be kept
 * across a Refresh.
 */
#include "engine/pathfinding/WalkMap.h"

#include "engine/core/math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {

WalkMap::WalkMap(const GridGraph& graph, TagSet tags)
    : source(graph), crossed(tags), revision(graph.revision()), allowed(graph.nodes().size()),
      areas(graph.nodes().size()) {
    for (int step = 0; step < 8; ++step)
        offsets[step] = GridSteps[step].z * graph.layout().width + GridSteps[step].x;
    Allow();
    NumberAreas();
}

void WalkMap::Refresh() {
    if (revision == source.revision()) return;
    revision = source.revision();
    Allow();
    NumberAreas();
}

void WalkMap::Allow() {
    const auto usable = [&](int node) {
        const GridNode& candidate = source.nodes()[node];
        return candidate.state == NodeState::Open && (crossed >> candidate.tag & 1) != 0;
    };
    for (int node = 0; node < source.layout().nodeCount(); ++node) {
        unsigned steps = 0;
        for (int step = 0; usable(node) && step < 8; ++step) {
            // The connection is tested first: it vouches that the neighbour lies within the grid
            // before its number is used.
            if (!Contains(source.nodes()[node].connections, step) || !usable(node + offsets[step])) continue;
            // The two straight steps beside a diagonal one must lead to usable nodes. For step 7,
            // (1, -1), these are 3 and 7 - 3 = 4, which wraps to 0.
            const bool cutsCorner = IsDiagonal(step) &&
                !(usable(node + offsets[step - 4]) && usable(node + offsets[(step - 3) % 4]));
            if (!cutsCorner) steps |= 1u << step;
        }
        allowed[node] = static_cast<GridStepSet>(steps);
        areas[node] = usable(node) ? -1 : 0; // -1 until it has its number
    }
}

void WalkMap::NumberAreas() {
    // Numbers start at 1, since 0 marks unusable nodes and also stands for AnyArea.
    int area = 0;
    for (int first = 0; first < source.layout().nodeCount(); ++first) {
        if (areas[first] >= 0) continue;
        areas[first] = ++area;
        reached.assign(1, first);
        while (!reached.empty()) {
            const int node = reached.back();
            reached.pop_back();
            for (int step = 0; step < 8; ++step) {
                if (!Contains(allowed[node], step) || areas[node + offsets[step]] >= 0) continue;
                // Numbered before it is pushed, so that no node enters the stack twice.
                areas[node + offsets[step]] = area;
                reached.push_back(node + offsets[step]);
            }
        }
    }
}

int WalkMap::Nearest(Vector3 position, int area) const {
    const GridLayout& layout = source.layout();
    const GridPoint point = layout.ToGrid(position);
    const int middleX = std::clamp(Truncate(point.x), 0, layout.width - 1);
    const int middleZ = std::clamp(Truncate(point.z), 0, layout.depth - 1);

    int nearest = -1;
    float distance = std::numeric_limits<float>::infinity();
    const auto consider = [&](int x, int z) {
        if (x < 0 || x >= layout.width || z < 0 || z >= layout.depth) return;
        const int node = z * layout.width + x;
        if (areas[node] == 0 || (area != AnyArea && areas[node] != area)) return;
        const GridPoint inside = layout.Clamp(point, node);
        const float candidate = std::hypot(inside.x - point.x, inside.z - point.z);
        // On a tie the node considered first stays, within a ring the one with the lower z, then
        // the lower x.
        if (nearest >= 0 && candidate >= distance) return;
        nearest = node;
        distance = candidate;
    };

    // Searches ring by ring around the position: a node in ring r is at least r - 1 away.
    const int rings = std::max(layout.width, layout.depth);
    // A hit doesn't end the search at once: with a corner node of ring 1 at distance 1.3, ring 2
    // may still hold a node at 1.01, but ring 3 can't hold a nearer one.
    for (int ring = 0; ring < rings && static_cast<float>(ring - 1) < distance; ++ring) {
        for (int z = middleZ - ring; z <= middleZ + ring; ++z) {
            const bool wholeRow = z == middleZ - ring || z == middleZ + ring;
            // Rows between the first and the last contribute only their two ends. Ring 0 counts as
            // a whole row, which keeps the increment from being 0.
            for (int x = middleX - ring; x <= middleX + ring; x += wholeRow ? 1 : 2 * ring) consider(x, z);
        }
    }
    return nearest;
}

} // namespace Engine
