#pragma once

#include "engine/core/Routine.h"
#include "simulation/gameplay/effects/BaseEffect.h"

#include <memory>

namespace GameCore::Common::Game::Effects {

/// A speed bonus that grows while the maniac follows footsteps and shrinks otherwise. Hitting, being stunned
/// and holy water reset it.
class BloodRageEffect final : public BaseEffect, public Properties::IPropertyModifierProperty {
public:
    explicit BloodRageEffect(float maxSpeedUpBonus = 0.5f) : MaxSpeedUpBonus(maxSpeedUpBonus) {}

    EffectType effectType() const override { return EffectType::BloodRage; }
    std::shared_ptr<ICell<bool>> IsShown() override;
    std::shared_ptr<ICell<float>> GetPropertyModifier(CharacterPropertyEnum property) override;

    Cell<bool> ManiacOnAnyStep; ///< the match makes it follow the level's cell
    Cell<float> speedUp;
    const float MaxSpeedUpBonus;

private:
    void OnServerStart() override;
    Engine::Routine ChangeSpeed(float period);
    void Accumulate(float seconds);

    float speedUpBonus = 0; ///< published in `speedUp` once per period
};

} // namespace GameCore::Common::Game::Effects
