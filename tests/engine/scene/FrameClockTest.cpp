/*
 * Moves a stage's clock by hand and compares its totals with a probe that counts fixed steps.
 */
#include "engine/core/time/FrameClock.h"

#include "engine/scene/Probe.h"

#include <stdexcept>

namespace Engine {
namespace {

class FrameClockTest : public StageFixture {
protected:
    int fixedSteps = 0;
    Handle<Probe> probe = MakeProbe("a", {{"fixed", [this](Probe&) { ++fixedSteps; }}});
};

TEST_F(FrameClockTest, LosesNoTimeOverTwentyMinutes) {
    for (int i = 0; i < 36'000; ++i) Frame(1.0 / 30);
    // 36,000 frames of 1/30 s are 1200 s, which at 0.02 s a step make 60,000 fixed steps, give or
    // take one for rounding.
    EXPECT_EQ(stage.clock().frame(), 36'000);
    EXPECT_NEAR(stage.clock().gameTime(), 1200, 0.01);
    EXPECT_NEAR(fixedSteps, 60'000, 1);
}

TEST_F(FrameClockTest, ScalesGameTimeOnly) {
    FrameClock& clock = stage.clock();
    clock.scale(0.5f);
    Frame(0.08);
    EXPECT_EQ(clock.frameTime(), 0.04f);
    EXPECT_EQ(clock.realFrameTime(), 0.08f);
    EXPECT_EQ(fixedSteps, 2);
    clock.scale(0);
    Frame(10);
    // At scale 0 the ten seconds reach real time alone: 0.08 + 10 = 10.08.
    EXPECT_EQ(clock.gameTime(), 0.04);
    EXPECT_EQ(clock.realTime(), 10.08);
    EXPECT_EQ(fixedSteps, 2);
    EXPECT_THROW(clock.scale(-1), std::invalid_argument);
}

} // namespace
} // namespace Engine
