/*
 * Checks that a count picks its gold from a list that starts at count one, and that counts outside
 * the list give zero.
 */
#include "config/StatExp.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(StatExp, GivesGoldForTheCountAndNoneBeyondTheList) {
    const StatExp stat{.id = 3, .experience = 0, .gold = {5, 10, 20}, .limit = 0};
    const std::int32_t expected[] = {0, 5, 10, 20, 0};
    for (std::int32_t count = 0; count < 5; ++count) EXPECT_EQ(stat.GetGold(count), expected[count]) << count;
    EXPECT_EQ(stat.GetGold(-1), 0);
    EXPECT_EQ(StatExp().GetGold(1), 0);
}

} // namespace
} // namespace GameCore::Data
