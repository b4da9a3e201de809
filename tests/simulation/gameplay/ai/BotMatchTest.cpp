/*
 * Plays a few bot matches to their end and checks that the static counters of running bots return
 * to zero.
 */
#include "simulation/gameplay/ai/FiveBots.h"
#include "simulation/gameplay/ai/MatchChronicle.h"
#include "simulation/gameplay/ai/PlayerAI.h"

#include <cstdlib>
#include <gmock/gmock.h>

namespace GameCore::Testing {
namespace {

using Common::Game::AI::PlayerAI;

TEST(BotMatch, PlaysToItsEndAndLeavesNoBotRunning) {
    // Normally two matches, seeds 15 and 16; with STORIES set, twenty, each of which the chronicle
    // also writes to a file.
    const std::uint64_t last = std::getenv("STORIES") ? 34 : 16;
    for (std::uint64_t seed = 15; seed <= last; ++seed) {
        SCOPED_TRACE(seed);
        FiveBots bots(seed);
        EXPECT_EQ(PlayerAI::ActiveBots, 5);
        EXPECT_EQ(PlayerAI::RoomsWithActiveBots, 1);

        const MatchChronicle chronicle(bots);
        EXPECT_TRUE(bots.IsOver());
        EXPECT_THAT(chronicle.faults, ::testing::IsEmpty());
    }
    EXPECT_EQ(PlayerAI::ActiveBots, 0);
    EXPECT_EQ(PlayerAI::RoomsWithActiveBots, 0);
}

} // namespace
} // namespace GameCore::Testing
