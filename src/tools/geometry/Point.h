#pragma once

#include "engine/core/math/Vector3.h"

#include <cmath>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <limits>
#include <string>

namespace GameCore::Tools {

/// A position, direction or offset on the floor of the match world, seen from above: x is the scene's x,
/// y its negated z. Angles are in degrees; 0 points along x, 90 along y.
struct Point {
    float x = 0;
    float y = 0;

    static const Point Empty;   ///< stands for the absence of a position; equals nothing, itself included
    static const Point Unknown; ///< outside every map

    constexpr Point() = default;
    constexpr Point(float px, float py) : x(px), y(py) {}
    explicit constexpr Point(std::same_as<bool> auto isEmpty) : Point(isEmpty ? Empty : Point()) {}

    // Conversions to and from scene coordinates, for path finding and the views.
    constexpr Engine::Vector3 ToScene(float height = 0) const { return {x, height, -y}; }
    static constexpr Point FromScene(Engine::Vector3 position) { return {position.x, -position.z}; }

    bool empty() const { return std::isnan(x) || std::isnan(y); }
    bool operator==(const Point&) const = default;

    constexpr Point operator-() const { return {-x, -y}; }
    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Point operator*(Point a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Point operator*(float s, Point a) { return a * s; }
    friend constexpr Point operator/(Point a, float s) { return {a.x / s, a.y / s}; }

    float Length() const { return std::sqrt(x * x + y * y); }
    float Distance(Point p) const { return (p - *this).Length(); }
    float Direction() const; ///< from -180 to 180
    float Direction(Point p) const { return (p - *this).Direction(); }
    Point Rotate(float angle) const;

    // These modify the point in place, and return the result.
    Point SetLength(float length);
    Point Limit(float length); ///< shortens a longer vector
    Point Normalize() { return SetLength(1); }

    static Point FromAngle(double degrees);
    static constexpr Point GetVector(Point start, Point end) { return end - start; }
    static constexpr float Dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }
    static constexpr float Cross(Point a, Point b) { return a.x * b.y - a.y * b.x; }
    static Point Lerp(Point a, Point b, float t);
    /// Whether two directions differ by at most `threshold` radians. Opposite ones do not match.
    static bool IsCollinear(Point a, Point b, float threshold);

    static Point GetNearestPointToLineSegment(Point p1, Point p2, Point q);
    static float GetDistanceFromLineSegmentToPoint(Point p1, Point p2, Point q);
    /// On the infinite line through both points; empty when they are the same.
    static Point GetProjectionPointOntoLineSegment(Point p1, Point p2, Point q);
    /// Whether the segment from p1 to p2 meets that from p3 to p4. Writes `intersection` only if so, sets
    /// `endIntersection` when they share an end, and writes `collinear` when they don't.
    static bool LineIntersection(
        Point p1, Point p2, Point p3, Point p4, Point& intersection, bool& endIntersection, bool& collinear);

    /// The wire carries a coordinate as whole hundredths, cut off toward zero. Most messages have 16 bits
    /// for it and wrap beyond 327.67, which lies outside every map.
    static constexpr int PRECISION = 100;
    static std::int32_t Serialize(float coordinate);
    std::int16_t SerializeX() const { return static_cast<std::int16_t>(Serialize(x)); }
    std::int16_t SerializeY() const { return static_cast<std::int16_t>(Serialize(y)); }
    static float Deserialize(std::int32_t hundredths) { return static_cast<float>(hundredths) / PRECISION; }
};

std::string ToText(const Point& point);

inline constexpr Point Point::Empty{
    std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::quiet_NaN()};
inline constexpr Point Point::Unknown{-200, -200};

} // namespace GameCore::Tools

template <>
struct std::hash<GameCore::Tools::Point> {
    std::size_t operator()(const GameCore::Tools::Point& point) const {
        const std::hash<float> hashOf;
        return hashOf(point.x) * 31 + hashOf(point.y);
    }
};
