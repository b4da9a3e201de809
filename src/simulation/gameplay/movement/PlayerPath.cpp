/*
 * Serves the points of a path stored back to front, so that taking the next one is a cheap pop.
 */
#include "simulation/gameplay/movement/PlayerPath.h"

#include <algorithm>

namespace GameCore::Common::Game {

Point PlayerPath::GetPointAndStep() {
    // The path must not be empty here.
    const Point point = reversed.back();
    reversed.pop_back();
    return point;
}

// For a distance of 3 with the target 1 away, the result lies 2 beyond it along the path, or at
// its end.
Point PlayerPath::GetPointAfter(float distance, Point start, Point target) const {
    Point reached = start;
    const auto walkTo = [&](Point next) {
        const float length = reached.Distance(next);
        reached = length <= distance ? next : reached + (next - reached).Limit(distance);
        distance = std::max(distance - length, 0.0f);
    };
    if (!target.empty()) walkTo(target);
    for (auto next = reversed.rbegin(); next != reversed.rend() && distance > 0; ++next) walkTo(*next);
    return reached;
}

} // namespace GameCore::Common::Game
