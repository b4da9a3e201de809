#pragma once

#include "simulation/gameplay/effects/BaseEffect.h"

#include <memory>

/// The effects that decide a player's state. With several on, the highest state wins.
namespace GameCore::Common::Game::Effects {

class WoundedEffect final : public BaseEffect,
                            public Properties::IStateProperty,
                            public Properties::IPropertyModifierProperty {
public:
    EffectType effectType() const override { return EffectType::Wounded; }
    std::shared_ptr<ICell<PlayerState>> State() override;
    /// Changes the speed by `wounded_speed`, except during the adrenaline rush.
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;
};

/// Stops its carrier, cancels the current ability and denies movement.
class StunEffect : public BaseEffect,
                   public Properties::IStateProperty,
                   public Properties::IDenyProperty<Properties::IMoveAction> {
public:
    EffectType effectType() const override { return EffectType::Stunned; }
    std::shared_ptr<ICell<PlayerState>> State() override;
    std::shared_ptr<ICell<bool>> Deny() override;

private:
    void OnServerStart() override;
    void OnLocalStart() override;
    void Interrupt();
};

class StunnedEffect final : public StunEffect {};

class GrenadeStunEffect final : public StunEffect {};

class LockedEffect final : public StunEffect {
public:
    EffectType effectType() const override { return EffectType::Locked; }
    std::shared_ptr<ICell<PlayerState>> State() override;
};

class DeadEffect final : public StunEffect {
public:
    EffectType effectType() const override { return EffectType::Dead; }
    std::shared_ptr<ICell<PlayerState>> State() override;
};

class EscapedEffect final : public BaseEffect, public Properties::IStateProperty {
public:
    EffectType effectType() const override { return EffectType::Escaped; }
    std::shared_ptr<ICell<PlayerState>> State() override;
};

} // namespace GameCore::Common::Game::Effects
