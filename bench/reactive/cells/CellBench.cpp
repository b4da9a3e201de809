/*
 * Measures writing, deriving and listening to reactive cells, with a call through one
 * std::function as the baseline for a write. The other benchmarks build on Map over a source cell.
 * One of them also reports how much heap remains after many derived cells have been dropped.
 */
#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"

#include <benchmark/benchmark.h>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <malloc.h>
#include <vector>

using namespace Quillmoss;

namespace {

void CallOneFunction(benchmark::State& state) {
    int sum = 0;
    std::function<void(int)> function = [&sum](int v) { sum += v; };
    // Hides the stored target from the optimiser, which could otherwise inline the call and leave
    // nothing to compare with.
    benchmark::DoNotOptimize(function);
    int next = 0;
    for (auto _ : state) {
        function(++next);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(CallOneFunction);

void WriteMappedCell(benchmark::State& state) {
    int sum = 0;
    auto cell = MakeCell(0);
    auto mapped = Map(cell, [](int v) { return v + 1; });
    // Kept in a variable so that the subscription lives through the whole loop.
    const Subscription subscription = mapped->ListenUpdates([&sum](int v) { sum += v; });
    int next = 0;
    for (auto _ : state) {
        cell->value(++next);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(WriteMappedCell);

void DeriveAndDrop(benchmark::State& state) {
    auto cell = MakeCell(0);
    for (auto _ : state) {
        auto mapped = Map(cell, [](int v) { return v + 1; });
        benchmark::DoNotOptimize(mapped);
    }
}
BENCHMARK(DeriveAndDrop);

/// A cell over which many others have been derived and dropped, beside a fresh one.
void WriteCellAfterDerivingAndDropping(benchmark::State& state) {
    auto cell = MakeCell(0);
    const auto derive = [&] { Map(cell, [](int v) { return v + 1; })->value(); };
    derive();
    // Read after one derivation, so that what the first one allocates for good isn't counted as
    // left over by the following ones. With an argument of 0 nothing is derived in between.
    const std::size_t before = mallinfo2().uordblks;
    for (std::int64_t i = 0; i < state.range(); ++i) derive();
    state.counters["bytes left"] = static_cast<double>(mallinfo2().uordblks - before);
    int next = 0;
    for (auto _ : state) cell->value(++next);
}
BENCHMARK(WriteCellAfterDerivingAndDropping)->Arg(0)->Arg(1'000'000);

void ListenToMappedCellAndEnd(benchmark::State& state) {
    int sum = 0;
    auto cell = MakeCell(0);
    auto mapped = Map(cell, [](int v) { return v + 1; });
    for (auto _ : state) mapped->ListenUpdates([&sum](int v) { sum += v; }).Dispose();
}
BENCHMARK(ListenToMappedCellAndEnd);

} // namespace
