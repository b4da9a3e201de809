/*
 * Drives the frame pace with made-up times in milliseconds, adding each wait to the clock instead
 * of sleeping.
 */
#include "engine/platform/FramePace.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

/// Runs frames for ten seconds, and returns how many began.
int CountFrames(std::uint64_t frameMilliseconds, int limit) {
    FramePace pace;
    int frames = 0;
    for (std::uint64_t now = 100'000; now < 110'000; ++frames) {
        now += frameMilliseconds;
        now += pace.WaitBeforeNext(now, limit);
    }
    return frames;
}

TEST(FramePace, FastFramesKeepToTheLimitAndSlowOnesNeverWait) {
    EXPECT_NEAR(CountFrames(2, 60), 600, 2);
    EXPECT_NEAR(CountFrames(2, 144), 1440, 2);
    EXPECT_NEAR(CountFrames(20, 30), 300, 2);
    // At 60 a frame has 16.7 ms, so one of 20 ms never waits: 10,000 / 20 = 500.
    EXPECT_EQ(CountFrames(20, 60), 500);
}

TEST(FramePace, AfterALateFrameOnlyOneFollowsAtOnce) {
    FramePace pace;
    // A limit of 50 leaves 20 ms for each frame. The first call at 1500 is late and the second is
    // the one that may follow at once.
    pace.WaitBeforeNext(1000, 50);
    EXPECT_EQ(pace.WaitBeforeNext(1500, 50), 0u);
    EXPECT_EQ(pace.WaitBeforeNext(1500, 50), 0u);
    EXPECT_EQ(pace.WaitBeforeNext(1500, 50), 20u);
}

} // namespace
} // namespace Engine
