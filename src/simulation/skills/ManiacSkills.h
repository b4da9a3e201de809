#pragma once

#include "simulation/skills/ActiveSkill.h"

namespace GameCore::Common::Game::Skills {

/// Lets the maniac destroy a number of generators.
class Destruct final : public ActiveSkill,
                       public Properties::IAllowProperty<Properties::IDestroyGeneratorAction> {
public:
    std::shared_ptr<ICell<bool>> Allow() override { return hasUsesLeft; }

private:
    Abilities::BaseAbility* GetAbility() const override;
};

/// Makes the maniac's hits critical while it has uses left. Each hit that lands spends one, unless a massacre
/// potion is left to pay for it.
class InstantStun final : public ActiveSkill,
                          public Properties::IAllowProperty<Properties::IInstantStunProperty> {
public:
    std::shared_ptr<ICell<bool>> Allow() override { return hasUsesLeft; }

private:
    void ActivateInner() override;
    Abilities::BaseAbility* GetAbility() const override;
    void Trigger() override;
};

/// Makes the maniac faster while any survivor is wounded or caged.
class BloodThirst final : public BaseSkill {
    void ActivateInner() override;
};

/// Changes how long grenades, holy water and slows last on the maniac.
class Immunity final : public BaseSkill {
    void ActivateInner() override;
};

/// Raises all of the maniac's attributes for each dead survivor.
class BloodySacrifice final : public BaseSkill, public Properties::IAttributeBonusProperty {
public:
    std::shared_ptr<ICell<int>> GetAttributeBonus(Data::CharacterAttributeEnum attribute) override;
};

/// Changes how long every survivor lasts in a cage.
class FacesOfDeath final : public BaseSkill {
    void ActivateInner() override;
};

} // namespace GameCore::Common::Game::Skills
