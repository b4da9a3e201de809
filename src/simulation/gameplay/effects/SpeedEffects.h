#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"

#include <memory>

/// The effects that make a player faster or slower.
namespace GameCore::Common::Game::Effects {

class MoveSpeedEffect : public BaseEffect, public Properties::IPropertyModifierProperty {
public:
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;

    Cell<float> speed; ///< 0.25 is a quarter faster

protected:
    virtual std::shared_ptr<ICell<float>> SpeedModifier();
};

class AssistanceEffect final : public MoveSpeedEffect {
public:
    EffectType effectType() const override { return EffectType::Assistance; }
};

class BloodThirstEffect final : public MoveSpeedEffect {
public:
    EffectType effectType() const override { return EffectType::BloodThirst; }
};

class SlowEffect final : public MoveSpeedEffect {
public:
    EffectType effectType() const override { return EffectType::Slow; }
};

/// Takes its value from the carrier's `adrenaline_speed`.
class AdrenalineEffect final : public MoveSpeedEffect {
public:
    EffectType effectType() const override { return EffectType::Adrenaline; }

private:
    std::shared_ptr<ICell<float>> SpeedModifier() override;
};

/// Ends when its carrier is stunned.
class EnergyDrinkEffect final : public MoveSpeedEffect,
                                public Properties::INoNormalStepsProperty,
                                public Properties::INoWoundedStepsProperty {
public:
    EffectType effectType() const override { return EffectType::EnergyDrink; }

private:
    void OnServerStart() override;
};

class ManiacSlowdownEffect final : public BaseEffect, public Properties::IPropertyModifierProperty {
public:
    EffectType effectType() const override { return EffectType::ManiacSlowdown; }
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;

    Cell<float> slowdownValue;
};

/// Holds the maniac still, then lets him regain his speed over the rest of its duration.
class HolyWaterEffect final : public BaseEffect,
                              public Properties::ISilenceProperty,
                              public Properties::IPropertyBonusProperty {
public:
    static constexpr float StandstillSeconds = 1;

    EffectType effectType() const override { return EffectType::HolyWater; }
    std::shared_ptr<ICell<float>> GetPropertyBonus(CharacterPropertyEnum property) override;
};

} // namespace GameCore::Common::Game::Effects
