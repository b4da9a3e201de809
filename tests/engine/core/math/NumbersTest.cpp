/*
 * Checks that Truncate cuts fractions towards zero, holds large numbers at the 32-bit limits, and
 * gives 0 for infinities and NaN, where a plain cast would be undefined behaviour.
 */
#include "engine/core/math/Numbers.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Numbers, TruncateTakesEveryNumber) {
    constexpr double infinity = std::numeric_limits<double>::infinity();
    const struct {
        double number;
        std::int32_t truncated;
    } cases[] = {
        {1.9, 1},
        {-1.9, -1},
        {infinity, 0},
        {-infinity, 0},
        {std::nan(""), 0},
        {3e9, INT32_MAX},
        {-3e9, INT32_MIN},
    };
    for (const auto& [number, truncated] : cases) EXPECT_EQ(Truncate(number), truncated) << number;
}

} // namespace
} // namespace Engine
