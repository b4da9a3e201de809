/*
 * Measures the cost of sending events through stream operators. Three nested std::function objects
 * do the same filtering and halving by hand as a baseline for Where and Map, and a third benchmark
 * times listening through Once together with the event that follows.
 */
#include "reactive/operators/StreamOperators.h"
#include "reactive/streams/Stream.h"

#include <benchmark/benchmark.h>
#include <functional>
#include <memory>

using namespace Quillmoss;

namespace {

const auto isEven = [](int v) { return v % 2 == 0; };
const auto half = [](int v) { return v / 2; };

void CallThreeNestedFunctions(benchmark::State& state) {
    int sum = 0;
    const std::function<void(int)> add = [&sum](int v) { sum += v; };
    const std::function<void(int)> map = [add](int v) { add(half(v)); };
    // Each function holds a copy of the next, so one event passes through three indirect calls:
    // filter, map and add.
    std::function<void(int)> filter = [map](int v) {
        if (isEven(v)) map(v);
    };
    benchmark::DoNotOptimize(filter);
    int next = 0;
    for (auto _ : state) {
        // Steps of 2 keep every value even, so each event passes the filter and runs the whole
        // chain.
        filter(next += 2);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(CallThreeNestedFunctions);

void SendThroughTwoOperators(benchmark::State& state) {
    int sum = 0;
    const auto stream = std::make_shared<Stream<int>>();
    Map(Where(stream, isEven), half)->Listen([&sum](int v) { sum += v; });
    int next = 0;
    for (auto _ : state) {
        stream->Send(next += 2);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(SendThroughTwoOperators);

void HearOneEvent(benchmark::State& state) {
    int sum = 0;
    const auto stream = std::make_shared<Stream<int>>();
    const auto once = Once(stream);
    for (auto _ : state) {
        once->Listen([&sum](int v) { sum += v; });
        stream->Send(1);
    }
}
BENCHMARK(HearOneEvent);

} // namespace
