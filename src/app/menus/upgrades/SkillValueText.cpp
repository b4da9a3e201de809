/*
 * Turns skill values into signed text, choosing the unit either by an explicit presentation or by
 * the skill's type. Both public functions build on the same small helpers and return an empty
 * string for a case they don't list.
 */
#include "app/menus/upgrades/SkillValueText.h"

#include "engine/core/text/Format.h"

namespace GameCore::UI::SkillValueText {
namespace {

std::string GetValue(float value) { return Engine::ToText(value); }

// Only positive values get a sign here: 5 gives "+5", while -5 brings its own minus and 0 stays
// bare.
std::string GetAbsoluteValue(float value) { return (value > 0 ? "+" : "") + GetValue(value); }

std::string GetPercentValue(float value) { return GetAbsoluteValue(value) + '%'; }

} // namespace

std::string GetDisplayValue(SkillValuePresentation presentation, float value) {
    switch (presentation) {
    case SkillValuePresentation::Interger:
        return GetAbsoluteValue(value);
    case SkillValuePresentation::Percents:
        return GetPercentValue(value);
    case SkillValuePresentation::Milliseconds:
        // 1500 becomes "+1.5"; no unit is added.
        return GetAbsoluteValue(value / 1000);
    default:
        return {};
    }
}

std::string GetDisplayValueWithType(Data::SkillType type, float value) {
    using enum Data::SkillType;
    switch (type) {
    case AttributeBonus:
        return GetAbsoluteValue(value);
    case AttributeModifier:
    case PropertyModifier:
        return GetPercentValue(value);
    case Item:
    case ActiveSkill:
        return GetValue(value);
    case PassiveSkill:
        if (value == 0) return {};
        // Exactly 1 counts as a percentage here, "+1%", but as a plain "+1" for a property bonus
        // below.
        return value > 0 && value <= 1 ? GetPercentValue(value) : GetAbsoluteValue(value);
    case PropertyBonus:
        return value >= 1 ? GetAbsoluteValue(value) : GetPercentValue(value);
    default:
        return {};
    }
}

} // namespace GameCore::UI::SkillValueText
