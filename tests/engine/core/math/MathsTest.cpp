/*
 * Checks the conventions of the vector, rotation, curve and colour types that callers depend on:
 * tolerances, the order of turns, the range of angles, and what happens at limits. Expected values
 * are mostly exact, and Vector3 comparisons allow for tiny rounding errors by themselves.
 */
#include "engine/core/math/Affine.h"
#include "engine/core/math/Color.h"
#include "engine/core/math/Curve.h"
#include "engine/core/math/Mathf.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

// The threshold lies between 9e-6 and 2e-5, both for equality and for lengths that can be
// normalized.
TEST(Vector3Test, TinyDifferencesAndLengthsCountAsZero) {
    EXPECT_EQ((Vector3{0, 9e-6f, 0}), Vector3{});
    EXPECT_NE((Vector3{0, 2e-5f, 0}), Vector3{});
    EXPECT_EQ((Vector3{9e-6f, 0, 0}).Normalized().x, 0);
    EXPECT_EQ((Vector3{2e-5f, 0, 0}).Normalized(), Vector3::Right);
}

TEST(QuaternionTest, AnglesTurnAsDocumented) {
    EXPECT_EQ(Quaternion::Euler({0, 30, 0}) * Vector3::Forward, (Vector3{0.5f, 0, 0.8660254f}));
    EXPECT_EQ(Quaternion::Euler({90, 0, 0}) * Vector3::Forward, -Vector3::Up);
    EXPECT_EQ(Quaternion::Euler({0, 0, 90}) * Vector3::Right, Vector3::Up);
    // Roll takes Right to Up, pitch takes Up to Forward, and yaw takes Forward back to Right.
    // Another order would end elsewhere.
    EXPECT_EQ(Quaternion::Euler({90, 90, 90}) * Vector3::Right, Vector3::Right)
        << "roll, then pitch, then yaw";
}

TEST(QuaternionTest, GivesItsAnglesBack) {
    // Angles come back within one turn, so -20 returns as 340. At a pitch of 90, yaw and roll turn
    // about the same axis and can't be told apart, so all goes to yaw: 50 - 20 = 30.
    const std::pair<Vector3, Vector3> cases[] = {
        {{41, 135, 0}, {41, 135, 0}},
        {{-20, -90, 200}, {340, 270, 200}},
        {{90, 50, 20}, {90, 30, 0}},
        {{0, 360, 0}, {}},
    };
    for (const auto& [given, expected] : cases) {
        const Vector3 angles = Quaternion::Euler(given).eulerAngles();
        // Compared as a turn, so that 359.9999 passes for 0.
        EXPECT_NEAR(Mathf::DeltaAngle(angles.x, expected.x), 0, 1e-3f);
        EXPECT_NEAR(Mathf::DeltaAngle(angles.y, expected.y), 0, 1e-3f);
        EXPECT_NEAR(Mathf::DeltaAngle(angles.z, expected.z), 0, 1e-3f);
    }
}

TEST(AffineTest, TheInverseUndoesTheMap) {
    const Affine map = Affine::Of({1, 2, 3}, Quaternion::Euler({10, 20, 30}), {2, -1, 0.5f});
    EXPECT_EQ(map.Inverse().MapPoint(map.MapPoint({4, 5, 6})), (Vector3{4, 5, 6}));
    // A scale of zero can't be undone; the inverse then maps to the origin instead of dividing by
    // zero.
    EXPECT_EQ(Affine::Of({1, 2, 3}, {}, {1, 0, 1}).Inverse().MapPoint({4, 5, 6}), Vector3{});
}

TEST(MathfTest, AnglesTakeTheShortestTurn) {
    EXPECT_EQ(Mathf::DeltaAngle(350, 10), 20);
    EXPECT_EQ(Mathf::DeltaAngle(10, -370), -20);
    // Of the two equal half turns, the positive one is given.
    EXPECT_EQ(Mathf::DeltaAngle(180, 0), 180);
    EXPECT_EQ(Mathf::LerpAngle(350, 10, 0.25f), 355);
    // Adding 360 to so small a number rounds to 360 itself, which lies outside the range and must
    // become 0.
    EXPECT_EQ(Mathf::Repeat(-1e-8f, 360), 0);
}

TEST(MathfTest, SmoothDampKeepsToItsSpeedAndNeverPassesTheTarget) {
    Vector3 position;
    Vector3 velocity;
    for (int step = 0; step < 100; ++step) {
        const Vector3 next = Mathf::SmoothDamp(position, {5, 0, 0}, velocity, 0.05f, 12, 0.02f);
        // At most 12 units a second for 0.02 seconds, or 0.24 a step.
        EXPECT_LE(next.x - position.x, 12 * 0.02f);
        EXPECT_LE(next.x, 5);
        position = next;
    }
    EXPECT_EQ(position, (Vector3{5, 0, 0}));
}

TEST(CurveTest, PassesThroughItsKeysAndMayOvershoot) {
    EXPECT_FLOAT_EQ(Curve().Evaluate(0.3f), 0.3f);
    EXPECT_FLOAT_EQ(Curve::EaseIn().Evaluate(0.5f), 0.125f);
    EXPECT_NEAR(Curve::EaseOutBack().Evaluate(0.58f), 1.1f, 0.005f);

    const Curve hill({{1, 2}, {3, 6}, {4, 0}});
    // Times before the first key or after the last take that key's value. Time 2 is halfway from 2
    // to 6, hence 4.
    for (const auto& [time, value] : {std::pair{0.f, 2.f}, {2, 4}, {3, 6}, {9, 0}})
        EXPECT_EQ(hill.Evaluate(time), value);
    EXPECT_THROW(Curve({{1, 0}, {0, 1}}), std::runtime_error);
}

TEST(ColorTest, ReadsSixOrEightHexDigits) {
    // Hex 33 is 51, and 51 / 255 = 0.2. Six digits leave alpha at 1.
    EXPECT_EQ(Color::FromHex("FF0033"), (Color{1, 0, 0.2f, 1}));
    EXPECT_EQ(Color::FromHex("00ff0033"), (Color{0, 1, 0, 0.2f}));
    // The sign is there because number parsers may accept it, though the length is right.
    for (const char* const text : {"", "FFF", "FF00GG", "-F0000", "FF0000FF0"})
        EXPECT_FALSE(Color::FromHex(text)) << text;
}

} // namespace
} // namespace Engine
