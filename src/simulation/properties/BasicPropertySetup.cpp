/*
 * Collects the configured numbers of one property and computes its final value from them and the
 * live bonuses. Of takes a snapshot for one level; GetFinalValue changes nothing, so it can be
 * called again whenever a bonus changes.
 */
#include "simulation/properties/BasicPropertySetup.h"

#include "config/Config.h"

#include <algorithm>

namespace GameCore::Common::Game::Properties {
namespace {

float DefaultValueOf(Data::CharacterPropertyEnum property) {
    using enum Data::CharacterPropertyEnum;
    switch (property) {
    case exp_bonus_free:
    case exp_bonus_escape_self:
    case exp_bonus_escape_other:
    case exp_bonus_heal:
    case exp_bonus_repair:
    case loneliness_power:
    case item_cd:
        return 1;
    case adrenaline_duration:
        return 5;
    default:
        return 0;
    }
}

} // namespace

BasicPropertySetup BasicPropertySetup::Of(
    Data::CharacterPropertyEnum property, const Data::CharacterData& character, std::int32_t level) {
    const float defaultValue = DefaultValueOf(property);
    const Data::CharacterProperty* const record = Data::Config::Inst().CharacterProperties.Find(property);
    // Without a record there is no attribute and no limit, only the default base.
    if (!record) return {.BaseValue = defaultValue};

    // This property ignores the character's own value and keeps its default of 1 as the base.
    const bool isBaseFixed = property == Data::CharacterPropertyEnum::exp_bonus_free;
    return {
        .BaseValue = isBaseFixed ? defaultValue : character.GetBasicProperty(property, defaultValue),
        .attributePoints = character.GetAttribute(level, record->attr),
        .attributeMultiplier = record->coef,
        .min = record->min,
        .max = record->max,
        .Attribute = record->attr};
}

float BasicPropertySetup::GetFinalValue(
    float counter, std::int32_t attributeBonus, float propertyBonus, float modifier) const {
    const float fromAttribute = attributeMultiplier * static_cast<float>(attributePoints + attributeBonus);
    // Base 10, multiplier 0.5, 4 points plus 2 bonus points, property bonus 2 and counter 1 give
    // 14; a modifier of 0.5 makes it 21. A modifier below -1 gives 0 instead of flipping the sign.
    const float raw = std::max(0.0f, 1 + modifier) * (BaseValue + fromAttribute + propertyBonus - counter);
    if (max > 0 && raw > max) return max;
    if (Attribute != Data::CharacterAttributeEnum::NoAttribute && raw < min) return min;
    return raw;
}

} // namespace GameCore::Common::Game::Properties
