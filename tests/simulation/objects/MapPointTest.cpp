/*
 * Checks that two map points alive at the same time keep separate positions.
 */
#include "simulation/objects/MapPoint.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(MapPoint, EachMarksItsOwnSpot) {
    const auto first = MapPoint::Spawn({1, 2});
    const auto second = MapPoint::Spawn({3, 4});
    EXPECT_EQ(first->GetPosition(), Point(1, 2));
    EXPECT_EQ(second->GetPosition(), Point(3, 4));
}

} // namespace
} // namespace GameCore::Data
