/*
 * Checks which values the random helpers can give, how often they give them, and when a sequence
 * repeats. Ranges are tested by collecting many draws in a set and comparing it with the exact set
 * expected. Chances are tested by counting successes within a tolerance, with a fixed seed so that
 * each run rolls the same.
 */
#include "tools/GameRandom.h"

#include <functional>
#include <gtest/gtest.h>
#include <set>

namespace GameCore::Tools {
namespace {

TEST(GameRandom, DrawsExactlyTheValuesOfItsRanges) {
    GameRandom random(1);
    // Dispersion leaves out the upper end: 10 and 3 give 7 to 12, not 13. Steps count from the
    // lower end and only whole ones fit: 1.25 around 0 in steps of 1 gives -1.25 and -0.25, though
    // 0.75 would still lie inside. The two-argument range includes both bounds.
    struct {
        const char* name;
        std::function<float()> draw;
        std::set<float> values;
    } const cases[] = {
        {"dispersion", [&] { return static_cast<float>(random.GetRandom(10, 3)); }, {7, 8, 9, 10, 11, 12}},
        {"no dispersion", [&] { return static_cast<float>(random.GetRandom(10, 0)); }, {10}},
        {"steps", [&] { return random.GetRandom(1, 0.5f, 0.25f); }, {0.5f, 0.75f, 1, 1.25f}},
        {"2.5 steps", [&] { return random.GetRandom(0, 1.25f, 1); }, {-1.25f, -0.25f}},
        {"one value", [&] { return static_cast<float>(random.GetRandomFromRange(2, 2)); }, {2}},
        {"both bounds", [&] { return static_cast<float>(random.GetRandomFromRange(-1, 1)); }, {-1, 0, 1}},
        {"no upper bound", [&] { return static_cast<float>(random.GetRandomFromRange(3)); }, {0, 1, 2}},
    };
    for (const auto& c : cases) {
        std::set<float> drawn;
        for (int i = 0; i < 500; ++i) drawn.insert(c.draw());
        // Comparing floats exactly works because multiples of a quarter have exact binary forms.
        EXPECT_EQ(drawn, c.values) << c.name;
    }

    std::set<int> angles;
    for (int i = 0; i < 10'000; ++i) angles.insert(random.GetRandomAngle());
    EXPECT_EQ(angles.size(), 360u);
    EXPECT_EQ(*angles.rbegin(), 359);
}

TEST(GameRandom, FollowsItsChances) {
    GameRandom random(1);
    const int rolls = 10'000;
    float sum = 0;
    int fifties = 0, tenths = 0;
    for (int i = 0; i < rolls; ++i) {
        sum += random.GetRandomFromRange(2.0f, 4.0f);
        fifties += random.RollFiftyFifty();
        tenths += random.RollWithChance(0.1);
        ASSERT_TRUE(random.RollWithChance(1));
    }
    EXPECT_NEAR(sum / rolls, 3, 0.05);
    // The tolerances are wide: the standard deviation is 50 for the fifties and 30 for the tenths,
    // so they allow 4 and 5 of them.
    EXPECT_NEAR(fifties, rolls / 2, 200);
    EXPECT_NEAR(tenths, rolls / 10, 150);
}

TEST(GameRandom, RepeatsItselfOnlyWithASeed) {
    GameRandom a(7), b(7), c, d;
    EXPECT_EQ(a.NextDouble(), b.NextDouble());
    EXPECT_NE(c.NextDouble(), d.NextDouble());
}

} // namespace
} // namespace GameCore::Tools
