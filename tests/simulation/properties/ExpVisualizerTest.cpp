/*
 * Drives the visualizer by hand through a total and a stream of ticks, and checks which amounts
 * pop up and when.
 */
#include "simulation/properties/ExpVisualizer.h"

#include "reactive/cells/Cell.h"

#include <gmock/gmock.h>
#include <limits>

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
    // The second gain joins the first and does not restart the wait: 0.5 + 0.25 + 0.25 is one
    // second after the first gain. The 10 seconds sent before it do not count.
    total.value(5);
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::IsEmpty());
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::ElementsAre(5));

    // A gain of 9 - 5 = 4 is small, so it waits for 2.75 + 0.25 = 3 seconds.
    total.value(9);
    ticks.Send(2.75f);
    EXPECT_THAT(shown, testing::ElementsAre(5));
    ticks.Send(0.25f);
    EXPECT_THAT(shown, testing::ElementsAre(5, 4));
}

TEST(ExpVisualizer, SurvivesForgedTotals) {
    // Negating min itself would overflow, hence the detour over min + 1.
    constexpr std::int32_t min = std::numeric_limits<std::int32_t>::min(), max = -(min + 1);
    Cell<std::int32_t> total;
    Stream<float> ticks;
    Stream<std::int32_t> popUps;
    const ExpVisualizer visualizer(total, ticks, popUps);
    std::vector<std::int32_t> shown;
    ConnectionCollector connections;
    popUps.Listen([&](std::int32_t amount) { shown.push_back(amount); }).AddTo(connections);

    // The step from max to min does not fit in 32 bits. What counts in the end is 7 less the 0
    // shown before.
    for (const std::int32_t forged : {max, min, -1, max, 7}) total.value(forged);
    ticks.Send(3);
    EXPECT_THAT(shown, testing::ElementsAre(7));
}

} // namespace
} // namespace GameCore::Common::Game::Stats
