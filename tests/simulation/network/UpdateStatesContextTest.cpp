/*
 * Checks how the distance to an object limits the frequencies it is updated at, and that a pass
 * with nothing to report is free of messages and allocations.
 */
#include "Allocations.h"
#include "simulation/network/NetworkScenario.h"

#include <cmath>

namespace GameCore::Testing {
namespace {

using UpdateStatesContextTest = NetworkScenario;

TEST(UpdateStatesContext, NarrowsTheRangeMaskWithDistance) {
    // The bounds are exclusive: 14.9 still gets all three bits, 15 loses one and 30 another. A
    // distance that is not a number counts as the farthest.
    for (const auto& [distance, mask] : {std::pair{14.9f, 7}, {15, 3}, {29.9f, 3}, {30, 1}, {NAN, 1}}) {
        EXPECT_EQ(
            static_cast<int>(Common::Game::Multiplayer::UpdateStatesContext::GetRangeMask(distance)), mask)
            << distance;
    }
}

TEST_F(UpdateStatesContextTest, APassWithoutChangesSendsAndAllocatesNothing) {
    using enum Tools::StateUpdateFrequency;
    auto& context = net.server.context;
    // Flushes what is left from the start of the match, so that the measured pass finds no
    // changes.
    net.Settle();
    std::vector<std::int64_t> ids;
    context.SendUpdateStream.Listen([&](const auto& update, std::int32_t) { ids.push_back(update.id()); })
        .AddTo(connections);

    const std::size_t before = CountAllocations();
    context.SendUpdates(HighFrequency | MediumFrequency | MinFrequency);
    EXPECT_EQ(CountAllocations(), before);

    const std::int64_t idle = context.UpdateId();
    context.SendForceUpdate(hosted, MinFrequency);
    context.SendUpdates(HighFrequency);
    // The silent pass has left no id. The forced update takes the current count and the next pass
    // the one after it, so the ids have no gap.
    EXPECT_THAT(ids, testing::ElementsAre(idle, idle + 1));
}

} // namespace
} // namespace GameCore::Testing
