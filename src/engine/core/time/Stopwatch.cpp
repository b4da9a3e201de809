/*
 * Sums time over several runs: finished runs are kept as a total of ticks, and a run in progress
 * is added whenever the total is read.
 */
#include "engine/core/time/Stopwatch.h"

#include "engine/core/time/TimeSource.h"

namespace Engine {

Stopwatch Stopwatch::StartNew() {
    Stopwatch stopwatch;
    stopwatch.Start();
    return stopwatch;
}

void Stopwatch::Start() {
    // A second Start leaves the run in progress untouched.
    if (running) return;
    running = true;
    startedAt = TimeSource::Current().Ticks();
}

void Stopwatch::Stop() {
    // Taken before the flag is cleared, or else the current run would be lost.
    collected = elapsedTicks();
    running = false;
}

void Stopwatch::Reset() { *this = Stopwatch(); }

void Stopwatch::Restart() { *this = StartNew(); }

std::int64_t Stopwatch::elapsedTicks() const {
    return running ? collected + TimeSource::Current().Ticks() - startedAt : collected;
}

std::int64_t Stopwatch::elapsedMilliseconds() const {
    return elapsedTicks() / TimeSource::TicksPerMillisecond;
}

} // namespace Engine
