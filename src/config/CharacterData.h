#pragma once

#include "config/CharacterAttribute.h"
#include "config/CharacterProperty.h"
#include "config/Role.h"
#include "config/Table.h"

#include <cstdint>
#include <string>

namespace GameCore::Data {

enum class SkillType : std::int32_t {
    AttributeBonus = 1,
    AttributeModifier = 2,
    PropertyModifier = 3,
    Item = 4,
    ActiveSkill = 5,
    PassiveSkill = 6,
    PropertyBonus = 7,
};

/// A step of a character's skill tree.
struct CharacterSkillData {
    std::int32_t id = 0; ///< unique over all characters
    std::int32_t charId = 0;
    SkillType type{};
    std::int32_t subType = 0; ///< the attribute (0 for all), property or custom skill, by type
    float value = 0;
    std::int32_t charLevel = 0; ///< the character level required to learn the skill
    std::int32_t level = 0;     ///< the skill level that unlocks this skill

    /// Keys of localised texts.
    std::string title() const;
    std::string description() const;
};

struct CharacterLevel {
    std::int32_t id = 0;
    Table<std::int32_t> attributes; ///< total points, not those gained at this level

    std::int32_t GetAttribute(CharacterAttributeEnum attribute) const;
};

struct CharacterData {
    std::int32_t id = 0;
    Role role = Role::Survivor;
    bool ready = false;
    Table<float> basicProperties; ///< by CharacterPropertyEnum
    Table<CharacterLevel> levels;
    Table<CharacterSkillData> skills; ///< by skill level

    float GetBasicProperty(CharacterPropertyEnum property, float otherwise) const;
    /// Null when there is no such level.
    const CharacterLevel* GetCharacterLevel(std::int32_t level) const;
    /// 0 when there is no such level or attribute.
    std::int32_t GetAttribute(std::int32_t level, CharacterAttributeEnum attribute) const;
    /// Null when there is no such skill level.
    const CharacterSkillData* GetSkill(std::int32_t level) const;

    bool isWoman() const; ///< for the choice of sounds
    /// Map units within which this character sees others.
    float visionDistance() const;
};

} // namespace GameCore::Data
