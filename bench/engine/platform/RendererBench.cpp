#include "engine/platform/Display.h"
#include "engine/platform/Renderer.h"
#include "engine/scene/Stage.h"
#include "engine/scene/rendering/LargeMap.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

/// The baseline is the camera alone, which pays for the full-screen passes.
void DrawsAFrame(benchmark::State& state, bool withMap) {
    Stage stage;
    if (withMap)
        MakeLargeMap();
    else
        stage.root()->Create("Camera")->Add<Camera>();

    const Display display(PixelSize{1280, 720});
    Renderer renderer;
    const auto draw = [&] {
        renderer.Draw(display.size());
        glFinish();
    };
    draw(); // compiles the shaders
    for (auto _ : state) draw();
}
BENCHMARK_CAPTURE(DrawsAFrame, OfALargeMap, true)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(DrawsAFrame, OfNothing, false)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->MeasureProcessCPUTime();

} // namespace
} // namespace Engine
