#pragma once

#include "engine/core/time/Stopwatch.h"
#include "tools/profiling/Cache.h"

#include <cstddef>
#include <cstdint>

namespace GameCore::Diagnostics {

/// Sums the time of one kind of work over a tick, and keeps the sums of the last ticks. Only the thread
/// that runs the ticks may start, stop and end; any thread may read the figures.
class ProcessorStopwatch {
public:
    explicit ProcessorStopwatch(std::size_t cacheSize) : cache(cacheSize) {}

    void Start() { stopwatch.Start(); }
    void Stop() { stopwatch.Stop(); }
    void EndTick();

    std::int64_t Average() const { return cache.Average(); } ///< ticks of 100 ns
    std::int64_t Max() const { return cache.Max(); }

private:
    Engine::Stopwatch stopwatch;
    Cache cache;
};

namespace Profiler {

/// The timing record of one simulation.
class ProcessorInfo {
    static constexpr std::size_t cacheSize = 100;

public:
    explicit ProcessorInfo(std::int64_t index) : Index(index) {}

    const std::int64_t Index;

    ProcessorStopwatch Tick{cacheSize};
    ProcessorStopwatch Scheduler{cacheSize};
    ProcessorStopwatch Pathfinding{cacheSize};
    ProcessorStopwatch Inputs{cacheSize};
    ProcessorStopwatch Updates{cacheSize};
    ProcessorStopwatch AI{cacheSize};

    void StartTick() { Tick.Start(); }
    void EndTick();
};

} // namespace Profiler
} // namespace GameCore::Diagnostics
