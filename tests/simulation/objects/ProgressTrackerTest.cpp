/*
 * Checks how a tracker turns collected time into random triggers, and how long it rests after one.
 * Each test feeds it steps through Add and counts the calls of its subscriber; the fixed seed
 * makes every run repeatable.
 */
#include "simulation/objects/ProgressTracker.h"

#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(ProgressTracker, RollsOncePerIntervalWithTheChanceOfAllTimeCollected) {
    const struct {
        float chance, step;
        // Steps of 0.4 pass the interval of 1 at every third one, with 1.2 collected, so 3000
        // steps give 1000 rolls. A chance of 0.25 becomes 0.25 * 1.2 = 0.3, hence 300. Steps of 2
        // roll each time with 0.1 * 2 = 0.2, hence 600. The tolerances are about three standard
        // deviations.
        int expected, tolerance;
    } cases[] = {{0, 0.4f, 0, 0}, {1, 0.4f, 1000, 0}, {0.25f, 0.4f, 300, 45}, {0.1f, 2, 600, 65}};
    for (const auto& c : cases) {
        Tools::GameRandom random(1);
        int triggers = 0;
        ProgressTracker tracker(random, MakeCell(c.chance), 1);
        tracker.Subscribe([&] { ++triggers; });
        for (int i = 0; i < 3000; ++i) tracker.Add(c.step);
        EXPECT_NEAR(triggers, c.expected, c.tolerance) << c.chance;
    }
}

TEST(ProgressTracker, RestsAfterEachSuccessForItsResetValue) {
    Tools::GameRandom random(1);
    int triggers = 0;
    const auto triggersWithin = [&](ProgressTracker& tracker, int seconds) {
        triggers = 0;
        for (int i = 0; i < seconds; ++i) tracker.Add(1);
        return triggers;
    };
    // Starts at the reset value: three seconds bring it from -3 to 0 and the fourth to 1, where it
    // triggers and falls back to -3. Eight more seconds therefore hold two triggers.
    ProgressTracker tracker(random, 1.0f, 1, -3);
    tracker.Subscribe([&] { ++triggers; });
    EXPECT_EQ(triggersWithin(tracker, 3), 0);
    EXPECT_EQ(triggersWithin(tracker, 1), 1);
    EXPECT_EQ(triggersWithin(tracker, 8), 2);
    tracker.Unsubscribe();
    EXPECT_EQ(triggersWithin(tracker, 8), 0);

    ProgressTracker fresh(random, MakeCell(1.0f), 1, -3); // starts up to three seconds late, but not rested
    fresh.Subscribe([&] { ++triggers; });
    // The first trigger comes after one to four seconds and the next needs four more, so exactly
    // one fits.
    EXPECT_EQ(triggersWithin(fresh, 4), 1);
}

} // namespace
} // namespace GameCore::Data
