/*
 * Checks which base value a property gets for a character, and how its final value is modified and
 * then limited, against fixed numbers.
 */
#include "simulation/properties/BasicPropertySetup.h"

#include "config/DevelopmentConfig.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game::Properties {
namespace {

using Data::CharacterAttributeEnum;
using Data::CharacterPropertyEnum;

TEST(BasicPropertySetup, TheFinalValueIsModifiedAndThenLimited) {
    constexpr auto governed = CharacterAttributeEnum::CommonSpeed, none = CharacterAttributeEnum::NoAttribute;
    const struct {
        float min, max;
        CharacterAttributeEnum attribute;
        float counter, modifier, expected;
    } cases[] = {
        {0, 0, governed, 0.3f, -0.1f, 2.52f},
        {0, 2, governed, 0.3f, -0.1f, 2},
        {0, 0, governed, 0.3f, -3, 0},
        {0.5f, 0, governed, 0.3f, -3, 0.5f},
        {0.5f, 0, none, 4.1f, 0, -1},
    };
    // The rows agree with 3.1 less the counter, times one plus the modifier: (3.1 - 0.3) * 0.9 =
    // 2.52 and (3.1 - 4.1) * 1 = -1. A maximum of 0 sets no upper limit. Without an attribute the
    // minimum of 0.5 does not apply, so -1 stays.
    for (const auto& row : cases) {
        const BasicPropertySetup setup{2, 5, 0.1f, row.min, row.max, row.attribute};
        EXPECT_NEAR(setup.GetFinalValue(row.counter, 1, 0.5f, row.modifier), row.expected, 1e-5);
    }
}

TEST(BasicPropertySetup, TheBaseIsTheCharactersUnlessItIsFixedOrUnconfigured) {
    Data::CharacterData character;
    character.basicProperties.Add(static_cast<int>(CharacterPropertyEnum::exp_bonus_free), 3);
    character.basicProperties.Add(static_cast<int>(CharacterPropertyEnum::exp_bonus_heal), 3);
    const auto baseOf = [&](CharacterPropertyEnum property) {
        return BasicPropertySetup::Of(property, character, 1).BaseValue;
    };
    // Has to come before the config is constructed: the same call gives 1 here and the character's
    // 3 afterwards.
    EXPECT_EQ(baseOf(CharacterPropertyEnum::exp_bonus_heal), 1);

    const Data::DevelopmentConfig config;
    EXPECT_EQ(baseOf(CharacterPropertyEnum::exp_bonus_heal), 3);
    // The character holds 3 for this property too, but its base stays 1.
    EXPECT_EQ(baseOf(CharacterPropertyEnum::exp_bonus_free), 1);
    EXPECT_EQ(baseOf(CharacterPropertyEnum::adrenaline_duration), 5);
    EXPECT_EQ(baseOf(CharacterPropertyEnum::repair), 0);
}

} // namespace
} // namespace GameCore::Common::Game::Properties
