/*
 * Converts between scene positions, places on the grid counted in nodes, and node numbers. ToGrid
 * and ToScene undo each other in x and z, while the height passes through separately. NodeAt and
 * NodesIn first go through ToGrid and then number nodes as z * width + x, which Center takes apart
 * again.
 */
#include "engine/pathfinding/GridLayout.h"

#include "engine/core/math/Numbers.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

/// The number of the node whose middle is nearest.
int NearestMiddle(float coordinate) { return Truncate(std::nearbyint(coordinate - 0.5f)); }

} // namespace

GridPoint GridLayout::ToGrid(Vector3 position) const {
    return {(position.x - left) / nodeSize, (position.z - bottom) / nodeSize};
}

Vector3 GridLayout::ToScene(GridPoint point, float height) const {
    return {left + point.x * nodeSize, height, bottom + point.z * nodeSize};
}

GridPoint GridLayout::Center(int node) const {
    return {static_cast<float>(node % width) + 0.5f, static_cast<float>(node / width) + 0.5f};
}

GridPoint GridLayout::Clamp(GridPoint point, int node) const {
    // Stops 0.01 of a node short of the border, so that rounding in a later conversion doesn't
    // move the place onto the neighbour.
    constexpr float reach = 0.49f;
    const GridPoint center = Center(node);
    return {
        std::clamp(point.x, center.x - reach, center.x + reach),
        std::clamp(point.z, center.z - reach, center.z + reach)};
}

int GridLayout::NodeAt(Vector3 position) const {
    const GridPoint point = ToGrid(position);
    // Tested before the casts: they round towards zero and would put -0.5 into node 0. NaN fails
    // the comparisons too and gives -1.
    const bool inside = point.x >= 0 && point.z >= 0 && point.x < static_cast<float>(width) &&
        point.z < static_cast<float>(depth);
    return inside ? static_cast<int>(point.z) * width + static_cast<int>(point.x) : -1;
}

std::vector<int> GridLayout::NodesIn(const Bounds& box) const {
    const GridPoint min = ToGrid(box.min());
    const GridPoint max = ToGrid(box.max());
    // An edge exactly on a border goes to the even node, as nearbyint rounds halves to even by
    // default: 1 gives node 0, 2 gives node 2.
    const int lastX = std::min(NearestMiddle(max.x), width - 1);
    const int lastZ = std::min(NearestMiddle(max.z), depth - 1);

    std::vector<int> nodes;
    for (int z = std::max(NearestMiddle(min.z), 0); z <= lastZ; ++z)
        for (int x = std::max(NearestMiddle(min.x), 0); x <= lastX; ++x) nodes.push_back(z * width + x);
    return nodes;
}

} // namespace Engine
