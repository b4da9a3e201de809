#pragma once

#include <cstdint>
#include <string>

namespace GameCore::Data {

/// Attributes that rise with a character's level. Those below 100 are common to both roles, those from 200 on
/// belong to maniacs.
enum class CharacterAttributeEnum : std::int32_t {
    NoAttribute = 0,
    CommonSpeed = 1,
    SurvivorStealth = 102,
    SurvivorEnginery = 103,
    SurvivorMedicine = 104,
    SurvivorVitality = 105,
    SurvivorMorale = 106,
    ManiacStrength = 202,
    ManiacOccultism = 203,
    ManiacRepression = 204,
    ManiacFear = 205,
    ManiacPursuit = 206,
    AllAttributes = 1000,
};

struct CharacterAttribute {
    std::int32_t id = 0;
    std::string name; ///< the key of the attribute's texts
};

} // namespace GameCore::Data
