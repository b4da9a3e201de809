/*
 * Checks that a Cell of Point tells its listeners only of changed coordinates, so that setting an
 * equal point again is no move.
 */
#include "reactive/Cell.h"
#include "tools/Point.h"

#include <gtest/gtest.h>

namespace GameCore::Tools {
namespace {

TEST(PointComparer, LetsCellsTellRealMoves) {
    Quillmoss::ConnectionCollector connections;
    Quillmoss::Cell<Point> position(Point(1, 2));
    int moves = 0;
    position.ListenUpdates([&](Point) { moves++; }).AddTo(connections);
    position.value({1, 2});
    EXPECT_EQ(moves, 0);
    position.value({1, 2.5f});
    EXPECT_EQ(moves, 1);
}

} // namespace
} // namespace GameCore::Tools
