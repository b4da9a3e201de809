#pragma once

#include "simulation/skills/ActiveSkill.h"

namespace GameCore::Common::Game::Skills {

// These act by being present: the rules check for their flag.
class BraveHeart final : public BaseSkill, public Properties::INoFearScreamProperty {};
class Resistance final : public BaseSkill, public Properties::INoPainScreamProperty {};
class Stealth final : public BaseSkill, public Properties::INoNormalStepsProperty {};
class Bandage final : public BaseSkill, public Properties::INoWoundedStepsProperty {};
class Grounding final : public BaseSkill, public Properties::INoGeneratorExplosionProperty {};
class Athlete final : public BaseSkill, public Properties::INoCriticalProperty {};

/// Shows screams of pain on the carrier's minimap.
class Compassion final : public BaseSkill, public Properties::ICanSeeEventProperty {
public:
    std::shared_ptr<ICell<bool>> GetCanSeeEventProperty(Data::MinimapEvent event) override;
};

/// Frees a team-mate at once.
class PerfectRescuer final : public BaseSkill, public Properties::IPropertyBonusProperty {
public:
    std::shared_ptr<ICell<float>> GetPropertyBonus(CharacterPropertyEnum property) override;
};

/// Gives more experience for healing and repairing.
class UsefulBusiness final : public BaseSkill, public Properties::IPropertyModifierProperty {
public:
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;
};

/// Lets the carrier heal itself in a cage, even with no uses left.
class SelfHealing final : public ActiveSkill,
                          public Properties::IAllowProperty<Properties::IHealSelfLockedAction> {
public:
    std::shared_ptr<ICell<bool>> Allow() override;

private:
    Abilities::BaseAbility* GetAbility() const override;
};

/// Makes the carrier faster while any survivor is wounded.
class Ambulance final : public BaseSkill {
    void ActivateInner() override;
};

/// Extends the carrier's invisibility to the team-mates within the radius of its latest step.
class InvisibleProtection final : public BaseSkill {
    void ActivateInner() override;
    void Protect(PlayerObject& mate);
};

/// Gives attribute points to the team-mates nearby, while the carrier is on its feet.
class AuraOfWisdom final : public BaseSkill {
    static constexpr float range = 6;

    void ActivateInner() override;
};

/// Slows the maniac within the carrier's sight, while the carrier is on its feet.
class LightFace final : public BaseSkill {
    void ActivateInner() override;
};

} // namespace GameCore::Common::Game::Skills
