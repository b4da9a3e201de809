#pragma once

#include "app/common/popups/dialogs/IManager.h"
#include "app/common/resourcebar/RewardEffectDTO.h"
#include "backend/common/MonoSingleton.h"

#include <memory>
#include <vector>

namespace GameCore::UI::Effects {

class RewardEffect;
class RewardEffectSystem;

/// Runs the coins that fly from a reward to the resource bar; for gold and silver, `UIReferenceResources`
/// starts them. Dialogs are parked while it is `Running`, so its object ("Prefabs/UI/EffectManager") is never
/// hidden.
class EffectManager final : public MonoSingleton<EffectManager>, public IManager {
public:
    static const Engine::FieldTable fields;

    /// The callbacks may outlive the screen that passes them. Throws for a type without a template.
    void PlayEffect(
        EffectType type, RewardEffectDTO dto, std::function<void()> onEnded = {}, float timeToStart = 0);

    StateOfManager State() const override { return state; }
    void SwitchState(StateOfManager newState) override { state = newState; }

private:
    void onFrame() override;
    void RemoveEndedEffects();

    std::vector<Engine::Handle<RewardEffect>> EffectsParameters;
    std::vector<std::shared_ptr<RewardEffectSystem>> _effectSystems;
    StateOfManager state = StateOfManager::Awaiting;
};

} // namespace GameCore::UI::Effects
