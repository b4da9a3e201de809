/*
 * Times the collection of a draw list for a large map whose limbs turn before each pass, against a
 * plain copy of every solid's placement.
 */
#include "engine/scene/Stage.h"
#include "engine/scene/rendering/LargeMap.h"
#include "engine/scene/rendering/WorldDrawList.h"

#include <benchmark/benchmark.h>
#include <vector>

namespace Engine {
namespace {

void CollectsALargeMapWithMovingFigures(benchmark::State& state) {
    Stage stage;
    const auto limbs = MakeLargeMap()->FindAllTagged("Limb");
    const Camera& camera = *Camera::Main();
    WorldDrawList list;
    float angle = 0;
    for (auto _ : state) {
        // The angle grows with every limb, so each gets a new rotation in each iteration and none
        // keeps its old transform. This cost is part of the measured time.
        for (const auto& limb : limbs) limb->transform().localEulerAngles({++angle, 0, 0});
        list.Collect(camera);
    }
}
BENCHMARK(CollectsALargeMapWithMovingFigures)->Unit(benchmark::kMicrosecond);

/// The baseline: reads where every solid is, and neither culls nor sorts.
void CopiesEveryPlacement(benchmark::State& state) {
    Stage stage;
    MakeLargeMap();
    std::vector<Affine> placements;
    for (auto _ : state) {
        // Clearing keeps the capacity, so later iterations don't pay for growing the vector again.
        placements.clear();
        for (const Solid* const solid : Solid::All()) placements.push_back(solid->cubeToWorld());
        benchmark::DoNotOptimize(placements.data());
    }
}
BENCHMARK(CopiesEveryPlacement)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Engine
