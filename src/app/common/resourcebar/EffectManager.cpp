/*
 * Starts reward flights and advances them frame by frame while the manager is `Running`. Each
 * flight is a system of its own, so several can overlap, and the manager returns to `Awaiting`
 * once none is left.
 */
#include "app/common/resourcebar/EffectManager.h"

#include "app/common/resourcebar/RewardEffectSystem.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>
#include <stdexcept>

namespace GameCore::UI::Effects {

const Engine::FieldTable EffectManager::fields =
    Engine::Describe<EffectManager>("EffectManager")
        .Field("EffectsParameters", &EffectManager::EffectsParameters);

void EffectManager::PlayEffect(
    EffectType type, RewardEffectDTO dto, std::function<void()> onEnded, float timeToStart) {
    const auto found =
        std::ranges::find(EffectsParameters, type, [](const auto& effect) { return effect->Type; });
    if (found == EffectsParameters.end()) throw std::logic_error("EffectManager: the effect has no template");
    RewardEffect& effect = **found;
    // Must be set before the system is built, as its constructor reads the amount and the callback
    // from here.
    effect.flight = std::move(dto);
    _effectSystems.push_back(
        std::make_shared<RewardEffectSystem>(effect, object(), timeToStart, std::move(onEnded)));
    state = StateOfManager::Running;
}

// Both loops walk a copy, since a callback may start another effect.

void EffectManager::onFrame() {
    if (state != StateOfManager::Running) return;
    // Comes before the test for emptiness, so that an effect started by an ending one keeps the
    // manager `Running`. A flight that lands its last coin in this frame is removed in the next.
    RemoveEndedEffects();
    if (_effectSystems.empty()) state = StateOfManager::Awaiting;
    for (const auto& system : std::vector(_effectSystems)) system->Play(clock().frameTime());
}

void EffectManager::RemoveEndedEffects() {
    for (const auto& system : std::vector(_effectSystems)) {
        if (!system->IsEnded()) continue;
        // Taken off the list before its callback runs; the copy keeps the system alive until then.
        std::erase(_effectSystems, system);
        system->Dispose();
    }
}

} // namespace GameCore::UI::Effects
