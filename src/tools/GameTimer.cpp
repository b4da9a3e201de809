/*
 * Turns the stopwatch's whole milliseconds into seconds and publishes them, first as the new time,
 * then as the step since the previous tick.
 */
#include "tools/GameTimer.h"

#include "engine/core/math/Numbers.h"

namespace GameCore::Tools {

void GameTimer::Tick() {
    if (time.Disposed()) return;
    const float now = static_cast<float>(stopwatch.elapsedMilliseconds()) * 0.001f;
    // Both fields are set before anything is published, so a listener of `time` already reads this
    // tick's deltaTime().
    lastDelta = now - lastTime;
    lastTime = now;
    const auto alive = tickStream.AsWeak(); // a listener of `time` may destroy this clock
    time.value(now);
    if (!alive.expired()) tickStream.Send(lastDelta);
}

void GameTimer::Reset() {
    stopwatch.Restart();
    tails.Dispose();
    lastTime = 0;
    time.value(0);
}

void GameTimer::Dispose() {
    tails.Dispose();
    time.Dispose();
}

std::uint32_t GameTimer::timeInMiliseconds() const {
    return static_cast<std::uint32_t>(Engine::Truncate(time.value() * 1000));
}

} // namespace GameCore::Tools
