#include "app/AppFixture.h"
#include "engine/platform/Display.h"
#include "engine/platform/Renderer.h"

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

namespace GameCore {
namespace {

class DrawnMenu final : public AppFixture {
public:
    /// Opens the main menu, and the dialog of a button if one is named.
    explicit DrawnMenu(const char* button) {
        Start();
        if (*button) ui.Tap(button);
        ui.Wait(1);
        DrawFrame(); // rasterises the pictures
    }

    void DrawFrame() {
        ui.Frame();
        renderer.Draw(display.size());
        glFinish();
    }

private:
    void TestBody() override {}

    const Engine::Display display{Engine::PixelSize{1280, 720}};
    Engine::Renderer renderer;
};

/// A menu's frame with its drawing. Without a graphics card, the processor time is nearly all for pixels.
void MenuFrame(benchmark::State& state, const char* button) {
    DrawnMenu menu(button);
    for (auto _ : state) menu.DrawFrame();
}
BENCHMARK_CAPTURE(MenuFrame, Main, "")->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MenuFrame, Settings, "settingsButton")
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMillisecond);

} // namespace
} // namespace GameCore
