/*
 * Finds a place on the polyline by using up the distance one segment after another.
 */
#include "simulation/world/MoveTrajection.h"

#include <algorithm>

namespace GameCore::Data {

MoveTrajection::Place MoveTrajection::Evaluate(int from, float offset, float distance) const {
    float remaining = offset + distance;
    // With points at 0, 10 and 15 on a line, offset 4 and distance 8 leave 12 - 10 = 2, so index 1
    // and offset 2.
    for (int i = std::max(from, 0); i + 1 < PointsCount(); ++i) {
        const float length = points[i].Distance(points[i + 1]);
        if (remaining < length) {
            return {Point::Lerp(points[i], points[i + 1], remaining / length), i, remaining};
        }
        remaining -= length;
    }
    // Without points the index is -1.
    return {points.empty() ? Point::Empty : points.back(), PointsCount() - 1, remaining};
}

} // namespace GameCore::Data
