#include "engine/core/time/ManualTime.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/UIRoot.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

/// 250 tiles of four widgets each in a grid; the icons of 50 of them move.
constexpr std::string_view BusyScreen = R"xml(
<Grid inset="0" cellSize="76 100">
  <Repeat count="250">
    <Image style="card" size="72 96">
      <Image inset="3" face="heal 0.2" radius="15"/>
      <Image size="48" icon="pill heal"><with.TweenPosition if="$(i % 5 == 0)" to="0 20" repeat="pingPong"/></Image>
      <Label style="count" text="$i" right="6" bottom="3"/>
    </Image>
  </Repeat>
</Grid>)xml";

/// A whole frame up to the finished draw list. Without the root, as the baseline, only the tweeners run.
void FrameOfAThousandWidgets(benchmark::State& state, bool hasRoot) {
    ManualTime time;
    Stage stage;
    const auto root = stage.root()->Create("UI")->Add<UIRoot>();
    Template::Parse(BusyScreen).Instantiate(root->camera());
    root->enabled(hasRoot);
    stage.Step();
    for (auto _ : state) {
        time.Advance(0.016);
        stage.Step();
    }
    state.counters["quads"] = double(root->drawList().quads.size());
}
BENCHMARK_CAPTURE(FrameOfAThousandWidgets, Baseline, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfAThousandWidgets, LaidOutAndDrawn, true)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Engine
