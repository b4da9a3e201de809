#include "app/common/resourcebar/RewardEffect.h"

#include <gtest/gtest.h>

namespace GameCore::UI::Effects {
namespace {

// With at least 5 coins wanted, 500 is 5 coins of 100. For 247, coins of 100 would give only 2, so
// coins of 10 are taken and 24.7 becomes 25. For 3, not even coins of 1 reach 5, and the last
// nominal is used anyway. A negative amount gives no coins, and an empty list counts as coins of
// 1.
TEST(RewardEffectTest, ChoosesTheFirstDenominationThatGivesEnoughCoins) {
    const struct {
        std::vector<int> nominals;
        int amount;
        Denomination expected;
    } cases[] = {
        {{100, 10, 1}, 500, {100, 5, 2}},
        {{100, 10, 1}, 247, {10, 25, 1.5f}},
        {{100, 10, 1}, 3, {1, 3, 1}},
        {{100, 10, 1}, -5, {1, 0, 1}},
        {{10}, 50, {10, 5, 2}},
        {{}, 7, {1, 7, 1}},
    };
    for (const auto& [nominals, amount, expected] : cases) {
        RewardEffect effect;
        effect.Nominals = nominals;
        effect.MinCountsForChangeNominal = 5;
        effect.MaxScaleCoefficient = 2;
        const Denomination chosen = effect.ChooseDenomination(amount);
        EXPECT_EQ(chosen.nominal, expected.nominal) << amount;
        EXPECT_EQ(chosen.count, expected.count) << amount;
        EXPECT_EQ(chosen.scaleCoefficient, expected.scaleCoefficient) << amount;
    }
}

} // namespace
} // namespace GameCore::UI::Effects
