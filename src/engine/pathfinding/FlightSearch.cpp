/*
 * Chooses where to flee by searching outwards from the start without a goal. Each node is rated by
 * a blend of its distance from the threat and its path length, and the best one within the wanted
 * range of lengths wins.
 */
#include "engine/pathfinding/FlightSearch.h"

#include <cmath>

namespace Engine::FlightSearch {

int FindEnd(
    GridSearch& search,
    const WalkMap& map,
    int start,
    Vector3 threat,
    const Flight& flight,
    const PathfinderSettings& settings) {
    const GridLayout& layout = map.graph().layout();
    const GridPoint from = layout.ToGrid(threat);
    const auto distance = [&](int node) {
        const GridPoint center = layout.Center(node);
        return std::hypot(center.x - from.x, center.z - from.z);
    };

    const float perNode = 1000 * layout.nodeSize;
    // Converts to node widths: a length of 5000 with nodes of 0.5 gives 5000 / 500 = 10.
    const float shortest = flight.length / perNode;
    const float longest = shortest + flight.spread.value_or(settings.flightSpread) / perNode;

    int best = -1;
    float bestValue = 0;
    bool longEnough = false;
    const auto noGoal = [](int) { return 0.0f; };
    search.Begin(map, start);
    for (int node = search.Next(noGoal); node >= 0; node = search.Next(noGoal)) {
        // Nodes are visited in order of path length.
        const float length = search.length(node);
        // If no length falls within the range, this keeps the best shorter node.
        if (best >= 0 && length > longest) break;
        if (length >= shortest && !longEnough) {
            longEnough = true;
            // Drops the shorter fallback, however high its value.
            best = -1;
        }
        // Sums of equal steps in another order differ a little, and are still a tie.
        constexpr float tie = 1e-3f;
        const float value = flight.aim * distance(node) + (1 - flight.aim) * length;
        // A tie goes to the lower node number, so the order of visits doesn't decide.
        if (best >= 0 && (value < bestValue - tie || (value < bestValue + tie && node > best))) continue;
        best = node;
        bestValue = value;
    }
    return best;
}

} // namespace Engine::FlightSearch
