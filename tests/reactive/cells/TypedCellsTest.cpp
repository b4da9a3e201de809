/*
 * Checks cells that have a stream of differences beside their updates. In an IntCell the
 * difference follows the update and is sent even while the cell is inactive. A FloatTimeCell
 * instead sends each written value itself, also when the value stays the same.
 */
#include "reactive/cells/TypedCells.h"

#include "reactive/operators/StreamOperators.h"

#include <gtest/gtest.h>
#include <limits>
#include <string>
#include <vector>

using namespace Quillmoss;

TEST(IntCell, SendsTheDifferenceAfterTheChange) {
    IntCell cell(5);
    std::string heard;
    cell.ListenUpdates([&](int v) { heard += 'u' + std::to_string(v); });
    cell.diff().Listen([&](int v) { heard += 'd' + std::to_string(v); });
    cell.value(8);
    cell.value(8);
    cell.Active(false);
    cell.value(7);
    // The repeated 8 sends nothing, and the inactive cell sends only d-1 for the step from 8 to 7.
    EXPECT_EQ(heard, "u8d3d-1");
    cell.value(std::numeric_limits<int>::max());
    heard.clear();
    cell.value(std::numeric_limits<int>::min());
    // The difference wraps around: min - max is -4294967295, which is 1 modulo 2 to the power of
    // 32.
    EXPECT_EQ(heard, "d1");
}

TEST(DoubleCell, SendsTheDifferenceInFullPrecision) {
    DoubleCell cell(0.5);
    std::vector<double> heard;
    cell.diff().Listen([&](double v) { heard.push_back(v); });
    for (const double value : {0.5, 0.75, 1e9 + 0.75}) cell.value(value);
    EXPECT_EQ(heard, (std::vector{0.25, 1e9}));
}

TEST(FloatTimeCell, SendsEveryWrittenValue) {
    FloatTimeCell cell;
    int updates = 0;
    float sum = 0;
    cell.ListenUpdates([&] { ++updates; });
    cell.diff().Listen([&](float v) { sum += v; });
    cell.value(2.5f);
    cell.value(2.5f);
    EXPECT_EQ(updates, 1);
    // The second 2.5 is no update, but the stream sends it too, so the sum is 2.5 + 2.5.
    EXPECT_EQ(sum, 5);
}

TEST(TypedCells, OperatorsAndInputsAcceptInterfaceReferences) {
    auto source = std::make_unique<IntCell>(1);
    Cell<int> follower;
    follower.SetInputCell(static_cast<const ICell<int>&>(*source));
    const auto gains = Where(source->diff(), [](int difference) { return difference > 0; });
    int gained = 0;
    gains->Listen([&](int gain) { gained += gain; });
    for (const int value : {5, 2, 3}) source->value(value);
    source.reset();
    gains->Listen([] { FAIL(); });
    // From 1 the differences are 4, -3 and 1; the positive ones add up to 5.
    EXPECT_EQ(gained, 5);
    EXPECT_EQ(follower.value(), 3);
}
