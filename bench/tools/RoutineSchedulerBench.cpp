/*
 * Measures a scheduler update with 100 routines that either all wait or are all due, and compares
 * it with resuming 100 routines directly.
 */
#include "tools/RoutineScheduler.h"

#include <benchmark/benchmark.h>

namespace GameCore::Tools {
namespace {

constexpr int Routines = 100;

// Never finishes, so the number of routines stays constant. It keeps the bare pointer, so the
// scheduler must outlive it.
Engine::Routine Wait(RoutineScheduler* scheduler, float seconds) {
    for (;;) co_yield scheduler->WaitSeconds(seconds);
}

void Update(benchmark::State& state, float seconds) {
    RoutineScheduler scheduler;
    for (int i = 0; i < Routines; ++i) scheduler.StartCoroutine(Wait(&scheduler, seconds));
    for (auto _ : state) scheduler.Update(0.02f);
}
// At 0.02 s per update, this wait would take 50 billion updates to run out, so no routine comes
// due.
BENCHMARK_CAPTURE(Update, AllWaiting, 1e9f);
BENCHMARK_CAPTURE(Update, AllResumed, 0.0f);

/// The baseline: resuming as many routines without a scheduler.
void ResumeByHand(benchmark::State& state) {
    std::vector<Engine::Routine> routines;
    const auto turn = []() -> Engine::Routine {
        for (;;) co_yield Engine::NextFrame{};
    };
    for (int i = 0; i < Routines; ++i) routines.push_back(turn());
    for (auto _ : state) {
        for (Engine::Routine& routine : routines) benchmark::DoNotOptimize(routine.Resume());
    }
}
BENCHMARK(ResumeByHand);

} // namespace
} // namespace GameCore::Tools
