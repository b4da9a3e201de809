#include "engine/pathfinding/FlightSearch.h"

#include <algorithm>
#include <cmath>
#include <limits>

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

    // Nobody flees into the arms of the one he flees from.
    const float clearance = std::min(settings.threatRadius / layout.nodeSize, distance(start));
    const auto rest = [&](int node) {
        return distance(node) < clearance ? std::numeric_limits<float>::infinity() : 0;
    };

    const float perNode = 1000 * layout.nodeSize;
    const float shortest = flight.length / perNode;
    const float longest = shortest + flight.spread.value_or(settings.flightSpread) / perNode;

    int best = -1;
    float bestValue = 0;
    bool longEnough = false;
    search.Begin(map, start);
    for (int node = search.Next(rest); node >= 0; node = search.Next(rest)) {
        // The ways come in order of their length.
        const float length = search.length(node);
        if (length > longest) break;
        if (length >= shortest && !longEnough) {
            longEnough = true;
            best = -1;
        }
        // Sums of equal steps in another order differ a little, and are still a tie.
        constexpr float tie = 1e-3f;
        const float value = flight.aim * distance(node) + (1 - flight.aim) * length;
        if (best >= 0 && (value < bestValue - tie || (value < bestValue + tie && node > best))) continue;
        best = node;
        bestValue = value;
    }
    return best;
}

} // namespace Engine::FlightSearch
