/*
 * Feeds states of a remote player to the predictor and checks the point it expects and the path it
 * continues from there. The first state is taken unchanged; later ones count if they are newer and
 * have moved, and are pushed ahead along their direction by speed and latency.
 */
#include "simulation/gameplay/movement/PredictorOfPath.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

constexpr RemotePlayerState firstState{.Position = {0, 0}, .Speed = 4, .TickId = 5};

TEST(PredictorOfPath, TakesTheFirstStateAsItIsAndIgnoresStaleAndUnmovedOnes) {
    PredictorOfPath predictor;
    EXPECT_EQ(predictor.PredictState(firstState)->point, firstState.Position);
    EXPECT_EQ(predictor.PredictedPath(7).size(), 1u);

    // The first of these repeats tick 5, and the second is newer but has not moved. Neither may
    // replace the stored state.
    EXPECT_FALSE(predictor.PredictState({.Position = {1, 0}, .TickId = 5}));
    EXPECT_FALSE(predictor.PredictState({.Position = {0, 0}, .TickId = 6}));
    EXPECT_EQ(predictor.previousRemotePlayerState()->TickId, 5u);
}

TEST(PredictorOfPath, LooksAheadByTheLatency) {
    // At speed 4, 0.2 units are 50 ms, half of the sender's 100, and 0.5 units are 125 ms. With a
    // round trip of 0 and none of its own, the predictor looks 250 ms ahead, which is 1 unit.
    const struct {
        std::uint32_t senderRtt;
        std::optional<std::uint32_t> ownRtt;
        float ahead;
    } cases[]{{51, 100, 0.5f}, {100, {}, 0.2f}, {0, {}, 1}};
    for (const auto& [senderRtt, ownRtt, ahead] : cases) {
        PredictorOfPath predictor;
        predictor.PredictState(firstState);
        const Point point = predictor.PredictState({{0, 1}, 90, 4, 6, senderRtt}, ownRtt)->point;
        EXPECT_NEAR(point.Distance({0, 1 + ahead}), 0, 1e-5f) << senderRtt;
    }
}

TEST(PredictorOfPath, ContinuesInEqualStepsAndBendsAfterASharpTurn) {
    PredictorOfPath predictor;
    predictor.PredictState(firstState);
    // With no round trip given, the state at x = 1 is pushed to x = 2. Six more steps of 1 end at
    // x = 8.
    predictor.PredictState({{1, 0}, 0, 4, 6, 0});
    const auto straight = predictor.PredictedPath(7);
    ASSERT_EQ(straight.size(), 7u);
    EXPECT_EQ(straight.back().point, Point(8, 0));

    predictor.PredictState({{0, 0}, 359, 4, 7, 0});
    const auto bent = predictor.PredictedPath(3);
    // Each step turns one degree further: 359 becomes 360, which is kept as it is, and the next is
    // 1 instead of 361.
    EXPECT_EQ(bent[1].direction, 360);
    EXPECT_EQ(bent[2].direction, 1);
}

} // namespace
} // namespace GameCore::Common::Game
