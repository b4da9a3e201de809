/*
 * Switches the glow on the character's figure through VisualEffectSetter, and logs an error
 * instead when there is no character.
 */
#include "app/match/effects/HighEnergyEffect.h"

#include "app/match/effects/VisualEffectSetter.h"
#include "app/match/views/MoveController.h"
#include "engine/core/Log.h"

namespace GameCore::HighEnergyEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive) {
    if (!chControl) return Engine::LogError("chControl == null");
    VisualEffectSetter::SetEffectState("HighEnergyEffect", chControl->figure(), isActive);
}

} // namespace GameCore::HighEnergyEffect
