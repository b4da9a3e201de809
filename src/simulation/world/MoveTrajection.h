#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <vector>

namespace GameCore::Data {

/// A polyline along which something walks.
class MoveTrajection {
public:
    struct Place {
        Point point;
        int index;    ///< of the segment; past the end, that of the last point
        float offset; ///< from the point of that index
    };

    int PointsCount() const { return static_cast<int>(points.size()); }
    void AddPoint(Point point) { points.push_back(point); }
    void AddDeltaToTail(Point delta) { AddPoint(points.empty() ? delta : points.back() + delta); }
    void Clear() { points.clear(); }

    /// Walks `offset + distance` from the start of a segment, and stops at the last point.
    Place Evaluate(int from, float offset, float distance) const;

private:
    std::vector<Point> points;
};

} // namespace GameCore::Data
