/*
 * Tests points of the plane: their empty value, their place in the 3D scene, angles, lengths,
 * segments and the short form in which they travel. Comparisons are exact where the arithmetic
 * allows it and have a tolerance where sines or cosines leave a rest. An empty point doesn't even
 * equal itself, so an empty result has to be tested with empty().
 */
#include "tools/geometry/Point.h"

#include "engine/core/text/Format.h"

#include <gtest/gtest.h>
#include <optional>
#include <tuple>

namespace GameCore::Tools {
namespace {

constexpr float Infinity = std::numeric_limits<float>::infinity();

TEST(Point, IsEmptyWithOneMissingCoordinateAndThenEqualsNothing) {
    EXPECT_TRUE(Point::Empty.empty());
    EXPECT_TRUE(Point(1, Point::Empty.y).empty());
    EXPECT_TRUE(Point(true).empty());
    EXPECT_FALSE(Point::Empty == Point::Empty);
    EXPECT_FALSE(Point::Unknown.empty());
    EXPECT_EQ(Point(false), Point());
    EXPECT_EQ(std::hash<Point>()({0.0f, 1}), std::hash<Point>()({-0.0f, 1})); // they are equal
}

// The y of the plane becomes the negated z of the scene, whose own y is a height: 0 unless given,
// and dropped on the way back.
TEST(Point, LiesInTheSceneWithItsYTurnedAround) {
    EXPECT_EQ(Point(1, 2).ToScene(), (Engine::Vector3{1, 0, -2}));
    EXPECT_EQ(Point(1, 2).ToScene(3), (Engine::Vector3{1, 3, -2}));
    EXPECT_EQ(Point::FromScene({1, 3, -2}), Point(1, 2));
}

TEST(Point, MeasuresDirectionsInDegrees) {
    const std::tuple<Point, float> directions[] = {
        {{1, 0}, 0.0f}, {{0, 1}, 90.0f}, {{-1, 0}, 180.0f}, {{0, -1}, -90.0f}, {{1, 1}, 45.0f}};
    for (const auto& [point, angle] : directions) {
        EXPECT_FLOAT_EQ(point.Direction(), angle);
        EXPECT_FLOAT_EQ(Point(3, 4).Direction(Point(3, 4) + point), angle);
        EXPECT_NEAR(Point::FromAngle(static_cast<double>(angle)).Distance(point / point.Length()), 0, 1e-6);
    }
    // The cosine of 90 degrees isn't exactly 0 in floating point, and FromAngle doesn't round it
    // away.
    EXPECT_NE(Point::FromAngle(90).x, 0);
    EXPECT_NEAR(Point(0, 2).Rotate(90).Distance({-2, 0}), 0, 1e-6);
}

TEST(Point, ChangesItsLengthInPlace) {
    // The calls change `point` itself, so the values build on each other: (3, 4) becomes (0.6,
    // 0.8), Limit(2) leaves that alone, and Limit(0.5) halves it to (0.3, 0.4).
    Point point(3, 4);
    EXPECT_FLOAT_EQ(point.Normalize().Length(), 1);
    EXPECT_FLOAT_EQ(point.x, 0.6f);
    EXPECT_FLOAT_EQ(point.Limit(2).Length(), 1);
    EXPECT_FLOAT_EQ(point.Limit(0.5f).Length(), 0.5f);
    EXPECT_FLOAT_EQ(point.x, 0.3f);
    // A zero vector has no direction to stretch, so it stays zero.
    EXPECT_EQ(Point().SetLength(5), Point());
}

TEST(Point, LerpStaysBetweenItsEnds) {
    const Point a(1, 1), b(3, 5);
    EXPECT_EQ(Point::GetVector(a, b), Point(2, 4));
    EXPECT_EQ(Point::Lerp(a, b, 0.5f), Point(2, 3));
    // The factor is clamped to the range from 0 to 1.
    EXPECT_EQ(Point::Lerp(a, b, 2), b);
    EXPECT_EQ(Point::Lerp(a, b, -1), a);
}

TEST(Point, IsCollinearOnlyInTheSameDirection) {
    const float threshold = 2.7E-05f;
    for (float angle = 0; angle < 360; angle += 7) {
        const Point direction = Point::FromAngle(static_cast<double>(angle));
        EXPECT_TRUE(Point::IsCollinear(direction, direction * 3, threshold)) << angle;
        // Opposite vectors are parallel, but don't count as collinear here.
        EXPECT_FALSE(Point::IsCollinear(direction, -direction, threshold)) << angle;
        EXPECT_FALSE(Point::IsCollinear(direction, direction.Rotate(0.1f), threshold)) << angle;
    }
}

TEST(Point, FindsTheNearestPlaceOfASegment) {
    // The nearest place is held within the segment, while the projection runs along its whole
    // line: (-2, 5) is nearest to p1, at distance 5 (3 across, 4 up), yet projects to (-2, 1).
    const Point p1(1, 1), p2(5, 1);
    struct {
        Point q, nearest, projected;
        float distance;
    } const cases[] = {
        {{3, 4}, {3, 1}, {3, 1}, 3},
        {{-2, 5}, p1, {-2, 1}, 5},
        {{8, -3}, p2, {8, 1}, 5},
        {{5, 2}, p2, p2, 1}};
    for (const auto& c : cases) {
        EXPECT_EQ(Point::GetNearestPointToLineSegment(p1, p2, c.q), c.nearest);
        EXPECT_FLOAT_EQ(Point::GetDistanceFromLineSegmentToPoint(p1, p2, c.q), c.distance);
        EXPECT_EQ(Point::GetProjectionPointOntoLineSegment(p1, p2, c.q), c.projected);
    }
    // A segment of no length acts as a single point, but has no line to project onto.
    EXPECT_EQ(Point::GetNearestPointToLineSegment(p1, p1, p2), p1);
    EXPECT_FLOAT_EQ(Point::GetDistanceFromLineSegmentToPoint(p1, p1, p2), 4);
    EXPECT_TRUE(Point::GetProjectionPointOntoLineSegment(p1, p1, p2).empty());
}

TEST(Point, FindsWhereSegmentsMeet) {
    // `collinear` is also set for parallel segments that lie apart, as at y = 0 and y = 1. With a
    // shared end, `atEnd` is set and `collinear` stays false.
    struct {
        Point p1, p2, p3, p4;
        std::optional<Point> meeting;
        bool atEnd = false, collinear = false;
    } const cases[] = {
        {{0, 0}, {4, 4}, {0, 4}, {4, 0}, Point(2, 2)},
        {{4, 4}, {0, 0}, {4, 0}, {0, 4}, Point(2, 2)},
        {{0, 0}, {4, 0}, {1, 0}, {1, 3}, Point(1, 0)}, // one ends on the other
        {{0, 0}, {4, 0}, {1, 1}, {1, 3}, {}},          // too short to meet
        {{0, 0}, {4, 4}, {3, 2}, {4, 0}, {}},          // apart, though their boxes overlap
        {{0, 0}, {4, 0}, {0, 1}, {4, 1}, {}, false, true},
        {{0, 0}, {4, 0}, {1, 0}, {3, 0}, {}, false, true},
        {{0, 0}, {4, 0}, {4, 0}, {2, 0}, Point(4, 0), true}, // sharing an end goes before overlapping
        {{0, 0}, {4, 0}, {9, 9}, {0, 0}, Point(0, 0), true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        Point intersection = Point::Unknown;
        bool atEnd = false, collinear = false;
        const bool meets = Point::LineIntersection(c.p1, c.p2, c.p3, c.p4, intersection, atEnd, collinear);
        EXPECT_EQ(meets, c.meeting.has_value());
        EXPECT_EQ(intersection, c.meeting.value_or(Point::Unknown));
        EXPECT_EQ(atEnd, c.atEnd);
        EXPECT_EQ(collinear, c.collinear);
    }
}

TEST(Point, TravelsInWholeHundredths) {
    // Hundredths are cut toward zero: -0.019 gives -1. Serialize keeps the whole number, while
    // SerializeX and SerializeY wrap it to 16 bits, so 400 gives 40000 and then 40000 - 65536 =
    // -25536.
    const std::tuple<float, int, int> cases[] = {
        {1.005f, 100, 100},
        {-0.009f, 0, 0},
        {-0.019f, -1, -1},
        {327.67f, 32767, 32767},
        {-327.68f, -32768, -32768},
        {400.0f, 40000, -25536},
        {Infinity, 0, 0},
        {Point::Empty.x, 0, 0},
    };
    for (const auto& [coordinate, whole, wrapped] : cases) {
        EXPECT_EQ(Point::Serialize(coordinate), whole);
        EXPECT_EQ(Point(coordinate, 0).SerializeX(), wrapped);
        EXPECT_EQ(Point(0, coordinate).SerializeY(), wrapped);
    }
    EXPECT_EQ(Point::Deserialize(-12), -0.12f);
}

TEST(Point, HasAText) {
    EXPECT_EQ(Engine::ToText(Point(1.5f, -2)), "{x: 1.5, y: -2}");
    EXPECT_EQ(Engine::ToText(Point(1, Point::Empty.y)), "empty");
}

} // namespace
} // namespace GameCore::Tools
