/*
 * Checks the system clock, the manual clock that replaces it while a ManualTime lives, and the
 * stopwatch that reads whichever is in force. Each test with a ManualTime makes it before starting
 * a stopwatch, so that all readings come from one clock.
 */
#include "engine/core/time/ManualTime.h"
#include "engine/core/time/Stopwatch.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(TimeSource, OfTheSystemGoesForward) {
    const Stopwatch stopwatch = Stopwatch::StartNew();
    const std::int64_t before = stopwatch.elapsedTicks();
    // Spins until the clock moves, as two readings in a row may be equal.
    while (stopwatch.elapsedTicks() == before) {
    }
    EXPECT_GT(stopwatch.elapsedTicks(), before);
    EXPECT_GT(UtcNow(), std::chrono::sys_days{std::chrono::year{2020} / 1 / 1});
}

TEST(ManualTime, MovesStopwatchesAndCalendarTogether) {
    ManualTime time;
    time.SetLocalOffset(std::chrono::hours(3));
    Stopwatch stopwatch = Stopwatch::StartNew();
    const UtcTime start = UtcNow();

    time.Advance(1.2345);
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 1234);
    // A tick is 100 nanoseconds, so 1.2345 seconds are 12,345,000 ticks. Milliseconds drop the
    // fraction, and the calendar moves by whole ones.
    EXPECT_EQ(stopwatch.elapsedTicks(), 12'345'000);
    EXPECT_EQ(UtcNow() - start, std::chrono::milliseconds(1234));
    EXPECT_EQ(LocalNow().time_since_epoch() - UtcNow().time_since_epoch(), std::chrono::hours(3));

    time.SetUtc(start);
    EXPECT_EQ(UtcNow(), start);
    // Setting the calendar back must not disturb time already measured.
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 1234);
}

TEST(Stopwatch, CountsOnlyWhileItRuns) {
    ManualTime time;
    Stopwatch stopwatch;
    time.Advance(1);
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 0);
    stopwatch.Start();
    time.Advance(1);
    stopwatch.Start(); // already running: changes nothing
    time.Advance(1);
    stopwatch.Stop();
    time.Advance(1);
    // Only the second and third seconds fell between Start and Stop.
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 2000);
    stopwatch.Start();
    time.Advance(1);
    // Starting again adds to the earlier total, whereas Restart begins from zero.
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 3000);
    stopwatch.Restart();
    EXPECT_EQ(stopwatch.elapsedMilliseconds(), 0);
    EXPECT_TRUE(stopwatch.isRunning());
}

} // namespace
} // namespace Engine
