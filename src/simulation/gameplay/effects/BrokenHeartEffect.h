#pragma once

#include "engine/core/Routine.h"
#include "simulation/gameplay/effects/BaseEffect.h"

#include <memory>

namespace GameCore::Common::Game::Effects {

/// Fades a fear multiplier from 1 to 0. The mask and the Dracula cloak start this class only for its icon:
/// nothing reads its multiplier.
class BaseBrokenHeartEffect : public BaseEffect {
public:
    EffectType effectType() const override { return EffectType::Heart; }
    std::shared_ptr<ICell<float>> fearMultiplier() const;

private:
    void OnServerStart() override;
    void OnServerCancel() override { multiplier.value(1); }
    Engine::Routine SlowDampFear(float period);

    Cell<float> multiplier{1};
};

/// Its multiplier scales the survivors' fear of the maniac.
class BrokenHeartEffect final : public BaseBrokenHeartEffect {};

} // namespace GameCore::Common::Game::Effects
