/*
 * Checks in two tables how a skill's value becomes the text on its icon, first by an explicit
 * presentation and then by the skill's type alone.
 */
#include "app/menus/upgrades/SkillValueText.h"

#include <gtest/gtest.h>

namespace GameCore::UI::SkillValueText {
namespace {

TEST(SkillValueTextTest, FollowsThePresentation) {
    using enum SkillValuePresentation;
    // Milliseconds are shown as seconds, so 1500 becomes +1.5. Positive values gain a plus,
    // negative ones keep their minus, and zero has no sign.
    const std::tuple<SkillValuePresentation, float, std::string> cases[] = {
        {None, 3, ""},
        {Interger, 2.5f, "+2.5"},
        {Interger, -2, "-2"},
        {Percents, 15, "+15%"},
        {Percents, -10, "-10%"},
        {Percents, 0, "0%"},
        {Milliseconds, 1500, "+1.5"},
        {Milliseconds, 0, "0"}};
    for (const auto& [presentation, value, text] : cases)
        EXPECT_EQ(GetDisplayValue(presentation, value), text);
}

TEST(SkillValueTextTest, FollowsTheType) {
    using enum Data::SkillType;
    // For passive skills and property bonuses the size decides: 1 and 0.5 are read as percentages,
    // 3 and -2 as plain numbers. A passive zero and a value-initialised type give no text.
    const std::tuple<Data::SkillType, float, std::string> cases[] = {
        {AttributeBonus, 2, "+2"},
        {AttributeModifier, 5, "+5%"},
        {PropertyModifier, -10, "-10%"},
        {Item, 1, "1"},
        {ActiveSkill, 2, "2"},
        {PassiveSkill, 0, ""},
        {PassiveSkill, 3, "+3"},
        {PassiveSkill, 1, "+1%"},
        {PassiveSkill, 0.5f, "+0.5%"},
        {PassiveSkill, -2, "-2"},
        {PropertyBonus, 1, "+1"},
        {PropertyBonus, 0.25f, "+0.25%"},
        {Data::SkillType{}, 1, ""}};
    for (const auto& [type, value, text] : cases) EXPECT_EQ(GetDisplayValueWithType(type, value), text);
}

} // namespace
} // namespace GameCore::UI::SkillValueText
