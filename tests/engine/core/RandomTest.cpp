/*
 * Checks the random numbers for repeatable seeds, an even spread and correct limits at the edges
 * of a range.
 */
#include "engine/core/Random.h"

#include <array>
#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

TEST(Random, EqualSeedsGiveEqualSequencesAndUnseededOnesDiffer) {
    Random a(7), b(7), c, d;
    bool same = true;
    for (int i = 0; i < 8; ++i) {
        EXPECT_EQ(a.NextDouble(), b.NextDouble());
        // A single draw might coincide by chance, so the two count as equal only if all eight do.
        same = same && c.NextDouble() == d.NextDouble();
    }
    EXPECT_FALSE(same);
}

TEST(Random, DrawsEachValueOfARangeEvenly) {
    Random random(1);
    std::array<int, 6> counts{};
    // The upper limit is excluded: -3 to 2 become the indexes 0 to 5, and at() throws for anything
    // else. Each of the six should get 60,000 / 6 = 10,000.
    for (int i = 0; i < 60'000; ++i) ++counts.at(static_cast<std::size_t>(random.Next(-3, 3) + 3));
    for (const int count : counts) EXPECT_NEAR(count, 10'000, 500);
    for (int i = 0; i < 1000; ++i) {
        const double drawn = random.NextDouble();
        ASSERT_TRUE(drawn >= 0 && drawn < 1) << drawn;
    }
}

TEST(Random, TakesEmptyAndFullRanges) {
    Random random(1);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_EQ(random.Next(5, 5), 5);
    EXPECT_THROW(random.Next(5, 4), std::invalid_argument);
    bool negative = false, positive = false;
    for (int i = 0; i < 100; ++i) {
        // This range is 4,294,967,295 wide, more than an int can hold.
        const int drawn = random.Next(INT32_MIN, INT32_MAX);
        negative = negative || drawn < -1'000'000'000;
        positive = positive || drawn > 1'000'000'000;
    }
    EXPECT_TRUE(negative && positive);
}

} // namespace
} // namespace Engine
