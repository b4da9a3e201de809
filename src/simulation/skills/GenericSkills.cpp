/*
 * Answers queries for a bonus or modifier by comparing the queried attribute or property with the
 * one that the step's sub type selects through the config. A match yields a constant cell with the
 * skill's value, anything else null.
 */
#include "simulation/skills/GenericSkills.h"

#include "config/Config.h"
#include "engine/core/math/Numbers.h"
#include "reactive/cells/StaticCell.h"

namespace GameCore::Common::Game::Skills {
namespace {

bool Raises(const Data::CharacterSkillData& step, Data::CharacterAttributeEnum attribute) {
    const Data::CharacterAttributeEnum own = Data::Config::Inst().GetAttributeById(step.subType);
    // A step for AllAttributes matches every queried attribute.
    return own == attribute || own == Data::CharacterAttributeEnum::AllAttributes;
}

bool Raises(const Data::CharacterSkillData& step, CharacterPropertyEnum property) {
    return Data::Config::Inst().GetPropertyById(step.subType) == property;
}

} // namespace

std::shared_ptr<ICell<int>> AttributeBonusSkill::GetAttributeBonus(Data::CharacterAttributeEnum attribute) {
    // The value is read at the time of the query, so an Upgrade has to come before it. Fractions
    // are cut off: 2.9 gives 2.
    return Raises(skill, attribute) ? StaticCell<int>::Intern(Engine::Truncate(Value())) : nullptr;
}

std::shared_ptr<ICell<float>>
AttributeModifierSkill::GetAttributeModifier(Data::CharacterAttributeEnum attribute) {
    return Raises(skill, attribute) ? StaticCell<float>::Intern(Value()) : nullptr;
}

std::shared_ptr<ICell<float>> PropertyBonusSkill::GetPropertyBonus(CharacterPropertyEnum property) {
    return Raises(skill, property) ? StaticCell<float>::Intern(Value()) : nullptr;
}

std::shared_ptr<ICell<float>> PropertyModifierSkill::GetPropertyModifier(CharacterPropertyEnum property) {
    return Raises(skill, property) ? StaticCell<float>::Intern(Value()) : nullptr;
}

} // namespace GameCore::Common::Game::Skills
