/*
 * Switches the visual effect named "HighEnergyEffect" on or off for the object of a character's
 * view. An empty handle is logged as an error and nothing is switched.
 */
#include "app/client/effects/HighEnergyEffect.h"

#include "app/client/effects/VisualEffectSetter.h"
#include "app/client/views/MoveController.h"
#include "engine/core/Log.h"

namespace GameCore::HighEnergyEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive) {
    if (!chControl) return Engine::LogError("chControl == null");
    VisualEffectSetter::SetEffectState("HighEnergyEffect", chControl->object(), isActive);
}

} // namespace GameCore::HighEnergyEffect
