/*
 * Checks both ways to roll: one where the checker itself keeps successes neither too close
 * together nor too far apart, and one where the caller passes a count.
 */
#include "tools/BalancedChanceChecker.h"

#include "tools/GameRandom.h"

#include <gtest/gtest.h>

namespace GameCore::Tools {
namespace {

TEST(BalancedChanceChecker, LimitsStreaks) {
    GameRandom random(1);
    BalancedChanceChecker checker = random.CreateChanceChecker(1.5f);
    // Starts at 2 so that a success on the very first roll is allowed.
    int sinceSuccess = 2, successes = 0;
    for (int i = 0; i < 10'000; ++i) {
        const bool forced = sinceSuccess >= 5; // two certain failures, then three real rolls
        if (checker.Roll(0.25f)) {
            ASSERT_GE(sinceSuccess, 2);
            sinceSuccess = 0;
            ++successes;
        } else {
            ASSERT_FALSE(forced);
            ++sinceSuccess;
        }
    }
    // The first success comes by roll 4 and the next ones at most 6 rolls apart, so there are at
    // least 1 + 9996 / 6 = 1667, just above the 1666 here.
    EXPECT_GT(successes, 10'000 / 6);
}

TEST(BalancedChanceChecker, ForcesASuccessByCount) {
    GameRandom random(1);
    const BalancedChanceChecker checker = random.CreateChanceChecker(1.5f);
    const int always = 1000;
    // At a chance of 0.25, a count of 3 must win all 1000 rolls, while a count of 2 must win some
    // and lose some.
    struct {
        float chance;
        int count, least, most;
    } const cases[] = {
        {0.25f, 3, always, always},
        {0.25f, 2, 1, always - 1},
        {0.5f, 0, always, always},
        {0.5f, -1, 0, 0},
        {0, 1'000'000, 0, 0},
        {-0.5f, 10, 0, 0},
    };
    for (const auto& c : cases) {
        int successes = 0;
        for (int i = 0; i < always; ++i) successes += checker.Roll(c.chance, c.count);
        EXPECT_GE(successes, c.least) << c.chance << " at " << c.count;
        EXPECT_LE(successes, c.most) << c.chance << " at " << c.count;
    }
}

} // namespace
} // namespace GameCore::Tools
