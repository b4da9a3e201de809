#pragma once

#include "engine/core/time/Stopwatch.h"
#include "reactive/ConnectionCollector.h"
#include "reactive/cells/Cell.h"
#include "reactive/streams/Stream.h"

#include <cstdint>

namespace GameCore::Tools {

/// The clock of a match. It runs in real time, in whole milliseconds; each tick updates `time`.
class GameTimer {
public:
    Quillmoss::Cell<float> time;          ///< seconds since the start or the last reset
    Quillmoss::Stream<float> tickStream;  ///< the seconds of each tick
    Quillmoss::ConnectionCollector tails; ///< subscriptions that end with the next reset

    GameTimer() { stopwatch.Start(); }

    void Tick();
    void Reset();
    /// Later ticks do nothing.
    void Dispose();
    bool Disposed() const { return time.Disposed(); }

    float deltaTime() const { return lastDelta; } ///< the seconds of the last tick
    std::uint32_t timeInMiliseconds() const;
    std::int64_t stopwatchTimeFromStart() const { return stopwatch.elapsedMilliseconds(); }

private:
    Engine::Stopwatch stopwatch;
    float lastTime = 0;
    float lastDelta = 0;
};

} // namespace GameCore::Tools
