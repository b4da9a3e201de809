#include "engine/platform/world/PixelBudget.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

constexpr PixelSize Screen{1280, 720};

/// Draws on a machine that needs this long for the whole screen. Returns the size at which it settles.
PixelSize Settle(PixelBudget& budget, double secondsForScreen) {
    for (int frame = 0; frame < 300; ++frame) {
        const PixelSize size = budget.Fit(Screen);
        budget.Observe(secondsForScreen * size.width * size.height / (Screen.width * Screen.height));
    }
    return budget.Fit(Screen);
}

TEST(PixelBudget, ShrinksUntilTheFramesAreFastEnoughAndGrowsBack) {
    PixelBudget budget;
    EXPECT_EQ(budget.Fit({2560, 1440}), Screen);
    EXPECT_EQ(Settle(budget, 0.025), Screen);
    EXPECT_NEAR(Settle(budget, 0.04).width, 1024, 1);
    EXPECT_EQ(Settle(budget, 1), (PixelSize{640, 360}));
    EXPECT_EQ(Settle(budget, 0.01), Screen);
}

} // namespace
} // namespace Engine
