/*
 * Drives a GameTimer by a clock that moves only when told to. Time passes with Advance, but the
 * timer takes it over in Tick, which then tells its listeners the seconds since the tick before.
 * Reset starts the time again from 0, and Dispose makes later ticks do nothing.
 */
#include "tools/GameTimer.h"

#include "engine/core/time/ManualTime.h"

#include <gtest/gtest.h>
#include <vector>

namespace GameCore::Tools {
namespace {

TEST(GameTimer, TellsTheTimeOfEachTick) {
    Engine::ManualTime time;
    GameTimer timer;
    std::vector<float> ticks;
    Quillmoss::ConnectionCollector connections;
    timer.tickStream.Listen([&](float seconds) { ticks.push_back(seconds); }).AddTo(connections);

    // Time is cut to whole milliseconds: 1.4845 reads as 1.484, and after 0.0164 more the sum
    // 1.5009 reads as 1.5. The second delta is therefore 0.016.
    time.Advance(1.4845);
    timer.Tick();
    const float first = timer.deltaTime();
    time.Advance(0.0164);
    EXPECT_FLOAT_EQ(timer.time.value(), 1.484f); // nothing moves between ticks
    timer.Tick();
    EXPECT_FLOAT_EQ(timer.time.value(), 1.5f);
    EXPECT_EQ(timer.timeInMiliseconds(), 1500u);
    EXPECT_EQ(timer.stopwatchTimeFromStart(), 1500);
    const float second = timer.deltaTime();
    EXPECT_NEAR(second, 0.016, 1e-6);
    // A tick without any time passed still reaches the listeners, with 0.
    timer.Tick();
    EXPECT_EQ(ticks, (std::vector<float>{first, second, 0}));
}

TEST(GameTimer, StartsAgainAndEnds) {
    Engine::ManualTime time;
    GameTimer timer;
    int heard = 0;
    timer.tickStream.Listen([&](float) { ++heard; }).AddTo(timer.tails);
    time.Advance(5);
    timer.Tick();
    time.Advance(5);

    // Drops the 5 seconds not yet ticked, and also ends the listeners kept in tails, so heard
    // stays at 1.
    timer.Reset();
    EXPECT_EQ(timer.time.value(), 0);
    time.Advance(0.25);
    timer.Tick();
    EXPECT_EQ(timer.deltaTime(), 0.25f);
    EXPECT_EQ(timer.time.value(), 0.25f);
    EXPECT_EQ(heard, 1);

    EXPECT_FALSE(timer.Disposed());
    timer.Dispose();
    timer.Dispose();
    EXPECT_TRUE(timer.Disposed());
    time.Advance(1);
    timer.Tick();
    EXPECT_EQ(timer.deltaTime(), 0.25f);
}

TEST(GameTimer, MayBeDestroyedByAListenerOfItsTime) {
    Engine::ManualTime time;
    auto timer = std::make_unique<GameTimer>();
    // The listener destroys the timer in the middle of its own Tick, so after telling of the new
    // time Tick must not touch a member unless it knows the timer still lives.
    timer->time.OnChanged([&] { timer.reset(); }).AddTo(timer->tails);
    time.Advance(1);
    timer->Tick();
    EXPECT_FALSE(timer);
}

} // namespace
} // namespace GameCore::Tools
