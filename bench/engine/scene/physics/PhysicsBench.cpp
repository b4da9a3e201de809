/*
 * Compares Physics::Raycast with a brute-force test of the same random boxes, both run through one
 * shared loop over 1000 rays.
 */
#include "engine/scene/physics/RandomBoxes.h"

#include <benchmark/benchmark.h>

namespace Engine {
namespace {

void CastThousandRays(benchmark::State& state, auto cast) {
    Stage stage;
    RandomBoxes scene(500, 70);
    std::vector<Ray> rays(1000);
    // The rays are drawn before timing starts, so generating them costs nothing in the result and
    // every iteration casts the same ones.
    for (Ray& ray : rays) ray = scene.NextRay();
    for (auto _ : state) {
        for (const Ray& ray : rays) benchmark::DoNotOptimize(cast(scene, ray));
    }
}

void RaysThroughTheGrid(benchmark::State& state) {
    CastThousandRays(state, [](const RandomBoxes&, const Ray& ray) { return Physics::Raycast(ray, 30); });
}
BENCHMARK(RaysThroughTheGrid);

void RaysByBruteForce(benchmark::State& state) {
    CastThousandRays(state, [](const RandomBoxes& scene, const Ray& ray) {
        return scene.BruteForce(ray, 30, LayerMask::All);
    });
}
BENCHMARK(RaysByBruteForce);

} // namespace
} // namespace Engine
