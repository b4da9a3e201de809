/*
 * Declares four skills without state of their own: the step and its unit live in BaseSkill, and
 * each class only answers the query of one property interface.
 */
#pragma once

#include "simulation/skills/BaseSkill.h"

/// The skills that add their value to the attribute or property that their step names.
namespace GameCore::Common::Game::Skills {

// Its cell holds whole numbers, unlike those of the other three.
class AttributeBonusSkill final : public BaseSkill, public Properties::IAttributeBonusProperty {
public:
    std::shared_ptr<ICell<int>> GetAttributeBonus(Data::CharacterAttributeEnum attribute) override;
};

class AttributeModifierSkill final : public BaseSkill, public Properties::IAttributeModifierProperty {
public:
    std::shared_ptr<ICell<float>> GetAttributeModifier(Data::CharacterAttributeEnum attribute) override;
};

class PropertyBonusSkill final : public BaseSkill, public Properties::IPropertyBonusProperty {
public:
    std::shared_ptr<ICell<float>> GetPropertyBonus(CharacterPropertyEnum property) override;
};

// SkillFactory makes it with percents, so a configured 15 gives a modifier of 0.15.
class PropertyModifierSkill final : public BaseSkill, public Properties::IPropertyModifierProperty {
public:
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;
};

} // namespace GameCore::Common::Game::Skills
