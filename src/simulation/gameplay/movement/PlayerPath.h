#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <span>
#include <vector>

namespace GameCore::Common::Game {

/// The points that a player has yet to walk to. Its storage is reused from path to path.
class PlayerPath {
public:
    void Assign(std::span<const Point> points) { reversed.assign(points.rbegin(), points.rend()); }
    void Clear() { reversed.clear(); }
    /// Removes the first point and returns it. The path must not be empty.
    Point GetPointAndStep();

    bool IsEmpty() const { return reversed.empty(); }
    /// Returns the point reached after `distance` from `start`, by way of `target` unless that is empty.
    Point GetPointAfter(float distance, Point start, Point target) const;

private:
    std::vector<Point> reversed; // the next point is the last element
};

} // namespace GameCore::Common::Game
