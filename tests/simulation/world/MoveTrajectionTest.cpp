#include "simulation/world/MoveTrajection.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(MoveTrajection, WalksAlongItsSegmentsAndStopsAtTheEnd) {
    MoveTrajection line;
    EXPECT_TRUE(line.Evaluate(0, 0, 1).point.empty());
    for (const Point delta : {Point(0, 0), Point(10, 0), Point(0, 10)}) line.AddDeltaToTail(delta);

    const struct {
        int from;
        float offset, distance;
        MoveTrajection::Place expected;
    } cases[] = {{0, 4, 8, {{10, 2}, 1, 2}}, {0, 4, 30, {{10, 10}, 2, 14}}, {1, 0, 5, {{10, 5}, 1, 5}}};
    for (const auto& c : cases) {
        const MoveTrajection::Place place = line.Evaluate(c.from, c.offset, c.distance);
        EXPECT_EQ(place.point, c.expected.point);
        EXPECT_EQ(place.index, c.expected.index);
        EXPECT_EQ(place.offset, c.expected.offset);
    }
    line.Clear();
    EXPECT_EQ(line.PointsCount(), 0);
}

} // namespace
} // namespace GameCore::Data
