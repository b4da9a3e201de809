/*
 * Measures what the stage adds to per-frame calls and to hiding objects. StepsAStage runs 5000
 * components through Stage::Step, and CallsVirtualMethods makes as many virtual calls from a plain
 * vector for comparison. HidesObjects times the deactivation of a parent whose 5000 children have
 * a pending routine each, or none.
 */
#include "engine/scene/Stage.h"

#include <benchmark/benchmark.h>
#include <memory>
#include <vector>

namespace Engine {
namespace {

constexpr int Components = 5000;

class Counter final : public Component {
public:
    void onFrame() override { ++frames; }

private:
    int frames = 0;
};

void StepsAStage(benchmark::State& state) {
    Stage stage;
    const auto object = stage.root()->Create("a");
    for (int i = 0; i < Components; ++i) object->Add<Counter>();
    for (auto _ : state) stage.Step();
}
BENCHMARK(StepsAStage);

struct Plain {
    virtual ~Plain() = default;
    virtual void Frame() = 0;
};

struct PlainCounter final : Plain {
    void Frame() override { benchmark::DoNotOptimize(++frames); }
    int frames = 0;
};

/// The baseline: nothing but the calls.
void CallsVirtualMethods(benchmark::State& state) {
    std::vector<std::unique_ptr<Plain>> all;
    for (int i = 0; i < Components; ++i) all.push_back(std::make_unique<PlainCounter>());
    for (auto _ : state) {
        for (const auto& each : all) each->Frame();
    }
}
BENCHMARK(CallsVirtualMethods);

// The long wait keeps the routine pending, so it is still there when its object is hidden.
Routine Wait() { co_yield Seconds{1000}; }

/// Hides objects that have a routine each, or none: the baseline.
void HidesObjects(benchmark::State& state) {
    Stage stage;
    const auto parent = stage.root()->Create("a");
    std::vector<Handle<Counter>> counters;
    for (int i = 0; i < Components; ++i) counters.push_back(parent->Create("b")->Add<Counter>());
    for (auto _ : state) {
        state.PauseTiming();
        stage.Step(); // forgets the routines that have ended
        // The previous iteration left the parent inactive, so it is shown again, untimed, before
        // routines are started on its children.
        parent->active(true);
        for (const auto& counter : counters) {
            if (state.range() > 0) Start(counter, Wait());
        }
        state.ResumeTiming();
        parent->active(false);
    }
}
BENCHMARK(HidesObjects)->ArgName("routines")->Arg(0)->Arg(1);

} // namespace
} // namespace Engine
