/*
 * Measures what a log call costs when its message goes unused, next to the cost of building that
 * message. The text is passed as a callable, which leaves it to the logger whether to build it at
 * all.
 */
#include "tools/logging/ConsoleLoggerStream.h"
#include "tools/logging/Logger.h"

#include <benchmark/benchmark.h>
#include <string>

namespace GameSimulation::Utils {
namespace {

std::string Text(int number) { return "Player " + std::to_string(number) + " repaired a generator"; }

/// The baseline: what every message would cost if its text were made first.
void MakeText(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Text(7));
}
BENCHMARK(MakeText);

void Ignore(benchmark::State& state, bool disabled) {
    Logger logger({std::make_shared<ConsoleLoggerStream>(0.0f)});
    logger.Disabled = disabled;
    for (auto _ : state) {
        // Makes the optimiser assume that the logger may have changed, so a check of its state
        // can't be moved out of the loop.
        benchmark::DoNotOptimize(logger);
        logger.Log([] { return Text(7); }, {LogSettings::Items, LogSettings::High});
    }
}
BENCHMARK_CAPTURE(Ignore, Disabled, true);
BENCHMARK_CAPTURE(Ignore, NotAccepted, false);

} // namespace
} // namespace GameSimulation::Utils
