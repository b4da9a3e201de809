#include "simulation/properties/ExpVisualizer.h"

#include "reactive/cells/Cell.h"

#include <gmock/gmock.h>

namespace GameCore::Common::Game::Stats {
namespace {

TEST(ExpVisualizer, ShowsLargeAmountsAfterOneSecondAndSmallOnesAfterThree) {
    Cell<std::int32_t> total;
    Stream<float> ticks;
    Stream<std::int32_t> popUps;
    const ExpVisualizer visualizer(total, ticks, popUps);
    std::vector<std::int32_t> shown;
    ConnectionCollector connections;
    popUps.Listen([&](std::int32_t amount) { shown.push_back(amount); }).AddTo(connections);

    ticks.Send(10);
    total.value(2);
    ticks.Send(0.5f);
    total.value(5);
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::IsEmpty());
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::ElementsAre(5));

    total.value(9);
    ticks.Send(2.75f);
    EXPECT_THAT(shown, testing::ElementsAre(5));
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::ElementsAre(5, 4));
}

} // namespace
} // namespace GameCore::Common::Game::Stats
