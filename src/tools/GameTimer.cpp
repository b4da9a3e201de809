#include "tools/GameTimer.h"

#include "engine/Numbers.h"

namespace GameCore::Tools {

void GameTimer::Tick() {
    if (time.Disposed()) return;
    const float now = static_cast<float>(_stopwatch.elapsedMilliseconds()) * 0.001f;
    _deltaTime = now - _lastTime;
    _lastTime = now;
    time.value(now);
    tickStream.Send(_deltaTime);
}

void GameTimer::Reset() {
    _stopwatch.Restart();
    tails.Dispose();
    _lastTime = 0;
    time.value(0);
}

void GameTimer::Dispose() {
    tails.Dispose();
    time.Dispose();
}

std::uint32_t GameTimer::timeInMiliseconds() const {
    return static_cast<std::uint32_t>(Engine::Truncate(static_cast<double>(time.value() * 1000)));
}

} // namespace GameCore::Tools
