/*
 * Compares sending an event to eight stream listeners with calling eight std::function objects in
 * a vector, and separately times adding and ending a single listener.
 */
#include "reactive/streams/Stream.h"

#include <benchmark/benchmark.h>
#include <functional>
#include <vector>

using namespace Quillmoss;

namespace {

void CallEightFunctions(benchmark::State& state) {
    int sum = 0;
    // All eight are copies of one function and add to the same sum, which matches the work of the
    // eight listeners below.
    std::vector<std::function<void(int)>> functions(8, [&sum](int v) { sum += v; });
    benchmark::DoNotOptimize(functions);
    int next = 0;
    for (auto _ : state) {
        ++next;
        for (const auto& function : functions) function(next);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(CallEightFunctions);

void SendToEightListeners(benchmark::State& state) {
    int sum = 0;
    Stream<int> stream;
    for (int i = 0; i < 8; ++i) stream.Listen([&sum](int v) { sum += v; });
    int next = 0;
    for (auto _ : state) {
        stream.Send(++next);
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(SendToEightListeners);

void ListenAndEnd(benchmark::State& state) {
    int sum = 0;
    Stream<int> stream;
    // Nothing is sent, so the time covers only adding the listener and disposing of it.
    for (auto _ : state) stream.Listen([&sum](int v) { sum += v; }).Dispose();
}
BENCHMARK(ListenAndEnd);

} // namespace
