/*
 * Does the vector arithmetic of the floor plane: angles, lengths, nearest points and crossings of
 * segments. The functions for a segment and a point project `q` onto the segment with a dot
 * product and compare it with the squared length, so 0 stands for p1 and Dot(d, d) for p2.
 * Rotation goes through the angle and back.
 */
#include "tools/geometry/Point.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"

#include <algorithm>
#include <numbers>

namespace GameCore::Tools {

float Point::Direction() const {
    const double radians = std::atan2(static_cast<double>(y), static_cast<double>(x));
    return static_cast<float>(radians) / std::numbers::pi_v<float> * 180;
}

Point Point::Rotate(float angle) const {
    // FromAngle returns a vector of length 1, so the old length has to be restored: (2, 0) turned
    // by 90 becomes about (0, 2).
    return FromAngle(static_cast<double>(Direction() + angle)).SetLength(Length());
}

Point Point::SetLength(float length) {
    const float current = Length();
    // The test is false for a zero vector, which has no direction to scale, and for Empty, whose
    // length is NaN; both become (0, 0).
    return *this = current > 0 ? *this * (length / current) : Point();
}

Point Point::Limit(float length) { return length < Length() ? SetLength(length) : *this; }

Point Point::FromAngle(double degrees) {
    const double radians = degrees * std::numbers::pi / 180;
    return {static_cast<float>(std::cos(radians)), static_cast<float>(std::sin(radians))};
}

Point Point::Lerp(Point a, Point b, float t) { return a + (b - a) * Engine::Mathf::Clamp01(t); }

// In double precision and clamped: single precision can't tell angles this small apart, and rounds the
// cosine of many parallel vectors to above 1, which has no angle.
bool Point::IsCollinear(Point a, Point b, float threshold) {
    const double ax = a.x, ay = a.y, bx = b.x, by = b.y;
    const double cosine = (ax * bx + ay * by) / (std::hypot(ax, ay) * std::hypot(bx, by));
    return std::acos(std::clamp(cosine, -1.0, 1.0)) <= static_cast<double>(threshold);
}

Point Point::GetNearestPointToLineSegment(Point p1, Point p2, Point q) {
    const Point d = p2 - p1;
    const float t = Dot(d, q - p1);
    // Equal end points make `t` 0 and return here, so the division below never has a zero divisor.
    if (t <= 0) return p1;
    if (t >= Dot(d, d)) return p2;
    return p1 + d * (t / Dot(d, d));
}

float Point::GetDistanceFromLineSegmentToPoint(Point p1, Point p2, Point q) {
    const Point d = p2 - p1;
    const float t = Dot(d, q - p1);
    if (t <= 0) return q.Distance(p1);
    if (t >= Dot(d, d)) return q.Distance(p2);
    // The cross product is the area of the parallelogram on `d`; divided by its base it gives the
    // height. From (0, 0) to (4, 0) with q at (1, 3), that is 12 / 4 = 3.
    return std::abs(Cross(d, q - p1)) / d.Length();
}

Point Point::GetProjectionPointOntoLineSegment(Point p1, Point p2, Point q) {
    const Point d = p2 - p1;
    return p1 + d * (Dot(d, q - p1) / Dot(d, d));
}

bool Point::LineIntersection(
    Point p1, Point p2, Point p3, Point p4, Point& intersection, bool& endIntersection, bool& collinear) {
    for (const Point end : {p3, p4}) {
        if (p1 != end && p2 != end) continue;
        intersection = end;
        endIntersection = true;
        return true;
    }

    const Point a = p2 - p1;
    const Point b = p3 - p4;
    // `b` runs backwards, from p4 to p3, so it is negated to compare the segments in their own
    // directions.
    collinear = IsCollinear(a, -b, 2.7E-05f);

    const auto apart = [](float a1, float a2, float b1, float b2) {
        return std::max(a1, a2) < std::min(b1, b2) || std::max(b1, b2) < std::min(a1, a2);
    };
    // Segments whose bounding boxes are apart can't meet; boxes that merely touch go on to the
    // exact test.
    if (apart(p1.x, p2.x, p3.x, p4.x) || apart(p1.y, p2.y, p3.y, p4.y)) return false;

    // The lines meet at p1 + a * (d / f) and at p3 - b * (e / f); both must lie within their segment.
    const Point c = p1 - p3;
    const float f = Cross(b, a);
    const float d = Cross(c, b);
    const float e = Cross(a, c);
    if (f == 0) return false; // parallel
    // Checks that d / f and e / f lie in 0 to 1 without dividing; a negative `f` reverses the
    // comparisons. For (0, 0) to (4, 0) and (1, -1) to (1, 3), f is 16 and d and e are 4, so the
    // segments meet a quarter of the way along, at (1, 0).
    if (f > 0 ? d < 0 || d > f || e < 0 || e > f : d > 0 || d < f || e > 0 || e < f) return false;

    intersection = {p1.x + a.x * d / f, p1.y + a.y * d / f};
    return true;
}

std::int32_t Point::Serialize(float coordinate) { return Engine::Truncate(coordinate * PRECISION); }

std::string ToText(const Point& point) {
    return point.empty() ? "empty" : Engine::Format("{{x: {0}, y: {1}}}", point.x, point.y);
}

} // namespace GameCore::Tools
