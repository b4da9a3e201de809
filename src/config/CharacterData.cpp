/*
 * Answers questions about a character from its tables, which are keyed by level or property, and
 * builds the text keys of its skills. Lookups of a missing entry end in null, 0 or the caller's
 * default.
 */
#include "config/CharacterData.h"

#include "engine/core/text/Format.h"

namespace GameCore::Data {

// Skill level 3 of character 2 gives "Skill_title_2_3".
std::string CharacterSkillData::title() const { return Engine::Format("Skill_title_{0}_{1}", charId, level); }

std::string CharacterSkillData::description() const {
    return Engine::Format("Skill_description_{0}_{1}", charId, level);
}

std::int32_t CharacterLevel::GetAttribute(CharacterAttributeEnum attribute) const {
    return attributes.Get(attribute, 0);
}

float CharacterData::GetBasicProperty(CharacterPropertyEnum property, float otherwise) const {
    return basicProperties.Get(property, otherwise);
}

const CharacterLevel* CharacterData::GetCharacterLevel(std::int32_t level) const {
    return levels.Find(level);
}

std::int32_t CharacterData::GetAttribute(std::int32_t level, CharacterAttributeEnum attribute) const {
    const CharacterLevel* found = levels.Find(level);
    // NoAttribute yields 0 even at an existing level, without a look into the attribute table.
    return found && attribute != CharacterAttributeEnum::NoAttribute ? found->GetAttribute(attribute) : 0;
}

const CharacterSkillData* CharacterData::GetSkill(std::int32_t level) const { return skills.Find(level); }

bool CharacterData::isWoman() const { return id == 2 || id == 4; }

float CharacterData::visionDistance() const { return 8; }

} // namespace GameCore::Data
