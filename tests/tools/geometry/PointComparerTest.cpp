/*
 * Tests how reactive cells compare points, and that a comparer can be registered without being
 * made at once.
 */
#include "tools/geometry/PointComparer.h"

#include "reactive/cells/Cell.h"
#include "tools/geometry/Point.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <memory>

namespace GameCore::Tools {
namespace {

// The factory would end the process with code 1, so code 0 proves that AddModule doesn't call it.
TEST(PointComparerDeathTest, LeavesTheRegistrationToTheStart) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto tooEarly = []() -> std::shared_ptr<const Quillmoss::IAnyComparer> { std::exit(1); };
    EXPECT_EXIT(
        (Quillmoss::Comparers::AddModule({{typeid(void), tooEarly}}), std::exit(0)),
        ::testing::ExitedWithCode(0),
        "");
}

TEST(PointComparer, LetsCellsTellRealMoves) {
    Quillmoss::ConnectionCollector connections;
    Quillmoss::Cell<Point> position(Point(1, 2));
    int moves = 0;
    position.ListenUpdates([&](Point) { moves++; }).AddTo(connections);
    // Equal to the value already held, so listeners hear nothing.
    position.value({1, 2});
    EXPECT_EQ(moves, 0);
    position.value({1, 2.5f});
    EXPECT_EQ(moves, 1);
}

} // namespace
} // namespace GameCore::Tools
