#include "simulation/objects/ProgressTracker.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(ProgressTracker, RollsOncePerIntervalWithTheChanceOfAllTimeCollected) {
    const struct {
        float chance, step;
        int expected, tolerance;
    } cases[] = {{0, 0.4f, 0, 0}, {1, 0.4f, 1000, 0}, {0.25f, 0.4f, 300, 45}, {0.1f, 2, 600, 65}};
    for (const auto& c : cases) {
        Tools::GameRandom random(1);
        const Cell<float> chance(c.chance);
        int triggers = 0;
        ProgressTracker tracker(random, chance, 1, [&] { ++triggers; });
        for (int i = 0; i < 3000; ++i) tracker.Add(c.step);
        EXPECT_NEAR(triggers, c.expected, c.tolerance) << c.chance;
    }
}

} // namespace
} // namespace GameCore::Data
