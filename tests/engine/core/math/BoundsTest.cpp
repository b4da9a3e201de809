/*
 * Checks box limits and vector distance.
 */
#include "engine/core/math/Bounds.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Bounds, GrowOnEverySide) {
    // The amount is added to the whole size: width 2 becomes 3 around centre 1, from -0.5 to 2.5.
    const Bounds box = Bounds{{1, 2, 3}, {2, 4, 6}}.Expanded(1);
    EXPECT_EQ(box.min(), (Vector3{-0.5f, -0.5f, -0.5f}));
    EXPECT_EQ(box.max(), (Vector3{2.5f, 4.5f, 6.5f}));
    EXPECT_FLOAT_EQ((Vector3{1, 2, 3}).Distance({3, 5, 9}), 7);
}

} // namespace
} // namespace Engine
