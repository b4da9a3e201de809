/*
 * Switches the fire on all models of a character through VisualEffectSetter, then logs a duration
 * of 8 or 1, depending on whether the player has the holy water effect at that moment.
 */
#include "app/match/effects/HolyWaterFireEffect.h"

#include "app/match/effects/VisualEffectSetter.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::HolyWaterFireEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive) {
    if (!chControl) return Engine::LogError("chControl == null");
    // Becomes true if at least one model has the effect object. The |= doesn't short-circuit, so
    // the remaining models are still switched after the first success.
    bool hasFire = false;
    // On every model, since a disguise may begin or end while the maniac burns.
    for (const auto& model : chControl->object()->FindAll<AnimationController>(Engine::Inactive::Include))
        hasFire |=
            bool(VisualEffectSetter::SetEffectState("effect_HolyWaterFireMain", model->pelvis, isActive));
    // Switching off a fire that was never lit finds no effect object and ends here, without a log
    // entry.
    if (!hasFire) return;
    const bool canBurn =
        chControl->playerObject()->playerEffects->GetEffect<Common::Game::Effects::HolyWaterEffect>();
    Engine::LogWarning(Engine::Format("DUR TIMER = {0}", canBurn ? 8 : 1));
}

} // namespace GameCore::HolyWaterFireEffect
