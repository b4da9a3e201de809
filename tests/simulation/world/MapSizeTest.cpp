#include "simulation/world/MapSize.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>
#include <utility>

namespace GameCore::Data {
namespace {

TEST(MapSize, DrawsEveryWholePointOfTheMap) {
    constexpr MapSize size{.left = -1, .right = 0, .top = 6, .bottom = 5};
    Tools::GameRandom random(1);
    std::set<std::pair<float, float>> drawn;
    for (int i = 0; i < 100; i++) {
        const Tools::Point point = size.GetRandomPoint(random);
        drawn.emplace(point.x, point.y);
    }
    EXPECT_THAT(
        drawn,
        testing::ElementsAre(std::pair(-1, -6), std::pair(-1, -5), std::pair(0, -6), std::pair(0, -5)));
}

} // namespace
} // namespace GameCore::Data
