#pragma once

#include "tools/geometry/Point.h"

#include <array>
#include <string>

namespace GameCore::Tools {

/// The footprint of a map object: four corners, each joined to the next, the last to the first.
class Rectangle {
public:
    Rectangle(Point p1, Point p2, Point p3, Point p4) : corners{p1, p2, p3, p4} {}

    /// Returns the point of the outline nearest to `q`. A tie goes to the earliest edge.
    Point GetNearestEdgePoint(Point q) const;

    friend std::string ToText(const Rectangle& rectangle);

private:
    std::array<Point, 4> corners;
};

} // namespace GameCore::Tools
