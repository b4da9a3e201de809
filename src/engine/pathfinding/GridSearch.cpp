/*
 * Runs A* from one start node over the steps that a WalkMap allows. Begin has to come first, then
 * Reach or repeated calls of Next settle nodes, and WayTo reads the path from the links they leave
 * in `visits`.
 */
#include "engine/pathfinding/GridSearch.h"

#include <cstdlib>

namespace Engine {

void GridSearch::Begin(const WalkMap& map, int start) {
    walked = &map;
    visits.resize(map.graph().nodes().size());
    // Outdates the entries of earlier searches without clearing them, since Next compares their
    // search number.
    ++search;
    visits[start] = {search, -1, 0};
    candidates.assign(1, {0, 0, start});
}

void GridSearch::Reach(int end) {
    const int width = walked->graph().layout().width;
    const int endX = end % width;
    const int endZ = end / width;
    const float savings = walked->graph().savings();
    const auto rest = [=](int node) {
        const int x = std::abs(node % width - endX);
        const int z = std::abs(node / width - endZ);
        const auto straight = static_cast<float>(std::abs(x - z));
        const auto diagonal = static_cast<float>(std::min(x, z));
        // For 5 nodes along x and 3 along z this is 2 + 3 * 1.414 = 6.24 without savings. With
        // savings of 2 it is 2 + max(3, 2.24) = 5, as even a cheap diagonal step costs 1.
        return straight + std::max(diagonal, std::numbers::sqrt2_v<float> * diagonal - savings);
    };
    for (int node = Next(rest); node != end && node >= 0;) node = Next(rest);
}

const std::vector<int>& GridSearch::WayTo(int node) {
    // Follows the links back to the start, whose link is -1, and then reverses the order.
    way.clear();
    for (; node >= 0; node = visits[node].from) way.push_back(node);
    std::reverse(way.begin(), way.end());
    return way;
}

} // namespace Engine
