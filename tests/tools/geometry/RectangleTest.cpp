/*
 * Tests which point of a rectangle's outline lies nearest to a given one, and how a rectangle is
 * written as text.
 */
#include "tools/geometry/Rectangle.h"

#include "engine/core/text/Format.h"

#include <gtest/gtest.h>

namespace GameCore::Tools {
namespace {

TEST(Rectangle, FindsTheNearestPointOfItsOutline) {
    const Rectangle rectangle({0, 0}, {4, 0}, {4, 4}, {0, 4});
    // Points inside go to the outline too; in a tie the edge between the first two corners wins.
    struct {
        Point q, nearest;
    } const cases[] = {
        {{2, -3}, {2, 0}},
        {{3, 2}, {4, 2}},
        {{1, 9}, {1, 4}},
        {{-1, 3}, {0, 3}},
        {{6, 6}, {4, 4}},
        {{2, 2}, {2, 0}}, // equally near to all four edges
    };
    for (const auto& [q, nearest] : cases) EXPECT_EQ(rectangle.GetNearestEdgePoint(q), nearest);
}

TEST(Rectangle, HasAText) {
    const Rectangle rectangle({0, 0}, {4.5f, 0}, {4, 4}, {0, -4});
    EXPECT_EQ(Engine::ToText(rectangle), "(0, 0), (4.5, 0), (4, 4), (0, -4)");
}

} // namespace
} // namespace GameCore::Tools
