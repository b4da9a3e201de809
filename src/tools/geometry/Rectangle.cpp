/*
 * Finds the nearest outline point by trying the edges in turn, and lists the corners as text. A
 * point inside the rectangle is moved to the outline as well.
 */
#include "tools/geometry/Rectangle.h"

#include "engine/core/text/Format.h"

#include <limits>

namespace GameCore::Tools {

Point Rectangle::GetNearestEdgePoint(Point q) const {
    Point nearest = q;
    float distance = std::numeric_limits<float>::infinity();
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Point candidate =
            Point::GetNearestPointToLineSegment(corners[i], corners[(i + 1) % corners.size()], q);
        // Written as a negation so that a NaN distance is skipped too: an empty `q` is returned
        // unchanged.
        if (!(candidate.Distance(q) < distance)) continue;
        nearest = candidate;
        distance = candidate.Distance(q);
    }
    return nearest;
}

std::string ToText(const Rectangle& rectangle) {
    std::string text;
    for (const Point corner : rectangle.corners) {
        text += Engine::Format("{0}({1}, {2})", text.empty() ? "" : ", ", corner.x, corner.y);
    }
    return text;
}

} // namespace GameCore::Tools
