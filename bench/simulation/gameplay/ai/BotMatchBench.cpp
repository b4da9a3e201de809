#include "Allocations.h"
#include "simulation/gameplay/ai/FiveBots.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <malloc.h>
#include <numeric>
#include <sys/resource.h>
#include <vector>

namespace GameCore::Testing {
namespace {

using Clock = std::chrono::steady_clock;

constexpr std::uint64_t seeds = 20;

double PeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<double>(usage.ru_maxrss) / 1024;
}

/// Plays a whole match. Appends the milliseconds of each tick, and returns the allocations of all ticks.
std::size_t PlayTimed(std::uint64_t seed, std::vector<double>& tickTimes) {
    std::size_t allocations = 0;
    for (FiveBots bots(seed); bots.IsPlaying();) {
        const std::size_t before = CountAllocations();
        const auto start = Clock::now();
        bots.Tick();
        const std::chrono::duration<double, std::milli> taken = Clock::now() - start;
        allocations += CountAllocations() - before;
        tickTimes.push_back(taken.count());
    }
    return allocations;
}

/// Whole matches of five bots at 60 ticks a second, each iteration with another seed.
void BotMatch(benchmark::State& state) {
    std::vector<double> tickTimes;
    std::size_t allocations = 0;
    std::uint64_t seed = 0;
    for (auto _ : state) allocations += PlayTimed(++seed, tickTimes);

    std::ranges::sort(tickTimes);
    const auto ticks = static_cast<double>(tickTimes.size());
    const double seconds = std::accumulate(tickTimes.begin(), tickTimes.end(), 0.0) / 1000;
    state.counters["x_realtime"] = ticks * double{FiveBots::TickSeconds} / seconds;
    state.counters["tick_99.9%_ms"] = tickTimes[tickTimes.size() * 999 / 1000];
    state.counters["slowest_tick_ms"] = tickTimes.back();
    state.counters["allocations_per_tick"] = static_cast<double>(allocations) / ticks;
    state.counters["peak_MB"] = PeakMegabytes();
}
BENCHMARK(BotMatch)->Iterations(seeds)->Unit(benchmark::kMillisecond);

/// The same match 100 times, and by how much the heap has grown since the end of the second.
void BotMatchesInARow(benchmark::State& state) {
    int played = 0;
    double heapAfterSecond = 0;
    const auto heapBytes = [] { return static_cast<double>(mallinfo2().uordblks); };
    for (auto _ : state) {
        for (FiveBots bots(1); bots.IsPlaying();) bots.Tick();
        if (++played == 2) heapAfterSecond = heapBytes();
    }
    state.counters["heap_growth_bytes"] = heapBytes() - heapAfterSecond;
}
BENCHMARK(BotMatchesInARow)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace GameCore::Testing
