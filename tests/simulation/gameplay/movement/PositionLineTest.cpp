/*
 * Drives a segment whose head moves at once and whose tail follows after Delay at Speed. The
 * fixture leaves it stretched from (0, 0) to (3, 0), and each test starts from there. Distances
 * are taken to the whole segment, and cells mapped from the line must update when either end
 * moves.
 */
#include "simulation/gameplay/movement/PositionLine.h"

#include "reactive/operators/Map.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

struct PositionLineTest : ::testing::Test {
    PositionLineTest() {
        line.Speed = 4;
        line.Delay = 0.5f;
        line.SetPosition({0, 0});
        line.MovePosition({3, 0});
    }
    PositionLine line{1};
};

TEST_F(PositionLineTest, TheTailWaitsThenCatchesUpAndWaitsAgain) {
    // The delay of 0.5 takes two updates of 0.25; after that the tail gains 4 * 0.25 = 1 per
    // update until it meets the head at 3.
    for (const float expected : {0.f, 0.f, 1.f, 2.f, 3.f, 3.f}) {
        line.Update(0.25f);
        EXPECT_EQ(line.OldPosition(), Point(expected, 0));
    }
    // The tail had caught up, so the delay starts anew. The step of 1 is then cut at the head,
    // giving 3.5 and not 4.
    line.MovePosition({3.5f, 0});
    for (const float expected : {3.f, 3.f, 3.5f}) {
        line.Update(0.25f);
        EXPECT_EQ(line.OldPosition(), Point(expected, 0));
    }
}

TEST_F(PositionLineTest, WithoutDelayOrSpeedItIsAPointAfterOneUpdate) {
    // Without speed the tail could never arrive, so it jumps to the head even though the delay of
    // 0.5 has not passed.
    line.Speed = 0;
    line.Update(0.01f);
    EXPECT_TRUE(line.IsPoint());

    line.Speed = 4;
    line.Delay = 0;
    line.MovePosition({9, 9});
    line.Update(0.01f);
    EXPECT_TRUE(line.IsPoint());
}

TEST_F(PositionLineTest, MeasuresToTheWholeSegment) {
    // The first point lies beside the segment and is measured straight down to it. The other two
    // lie past an end, so the nearest points are (0, 0) and (3, 0), both 5 away.
    EXPECT_FLOAT_EQ(line.GetDistanceTo({1.5f, 2}), 2);
    EXPECT_FLOAT_EQ(line.GetDistanceTo({-3, 4}), 5);
    EXPECT_FLOAT_EQ(line.GetDistanceTo({6, -4}), 5);
}

TEST_F(PositionLineTest, DerivedCellsFollowEveryChange) {
    const auto distance = Map(line, [](const PositionLine* l) { return l->GetDistanceTo({10, 0}); });
    EXPECT_FLOAT_EQ(distance->value(), 7);
    line.MovePosition({4, 0});
    EXPECT_FLOAT_EQ(distance->value(), 6);
    // SetPosition moves both ends, so the segment shrinks to (1, 0), 9 away from the target.
    line.SetPosition({1, 0});
    EXPECT_FLOAT_EQ(distance->value(), 9);
}

} // namespace
} // namespace GameCore::Common::Game
