#pragma once

#include "config/CharacterProperty.h"

#include <cstdint>

namespace GameCore::Data {
struct CharacterData;
}

namespace GameCore::Common::Game::Properties {

/// What the configuration says about one property of a character at one level.
struct BasicPropertySetup {
    static BasicPropertySetup
    Of(Data::CharacterPropertyEnum property, const Data::CharacterData& character, std::int32_t level);

    float
    GetFinalValue(float counter, std::int32_t attributeBonus, float propertyBonus, float modifier) const;

    float BaseValue = 0;
    std::int32_t attributePoints = 0;
    float attributeMultiplier = 0;
    float min = 0; ///< applies only with an attribute
    float max = 0; ///< 0 or less means no limit
    Data::CharacterAttributeEnum Attribute = Data::CharacterAttributeEnum::NoAttribute;
};

} // namespace GameCore::Common::Game::Properties
