/*
 * Moves what each stopwatch has summed over the tick into its cache and resets it for the next
 * one.
 */
#include "tools/profiling/ProcessorInfo.h"

namespace GameCore::Diagnostics {

void ProcessorStopwatch::EndTick() {
    cache.Add(stopwatch.elapsedTicks());
    stopwatch.Reset();
}

void Profiler::ProcessorInfo::EndTick() {
    for (ProcessorStopwatch* stopwatch : {&Tick, &Scheduler, &Pathfinding, &Inputs, &Updates, &AI}) {
        stopwatch->EndTick();
    }
}

} // namespace GameCore::Diagnostics
