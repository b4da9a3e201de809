#include "app/match/effects/HolyWaterFireEffect.h"

#include "app/match/effects/VisualEffectSetter.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "engine/core/Log.h"

namespace GameCore::HolyWaterFireEffect {

void SetEffectState(const Engine::Handle<MoveController>& chControl, bool isActive) {
    if (!chControl) return Engine::LogError("chControl == null");
    // On every model, since a disguise may begin or end while the maniac burns.
    for (const auto& model : chControl->object()->FindAll<AnimationController>(Engine::Inactive::Include))
        VisualEffectSetter::SetEffectState("effect_HolyWaterFireMain", model->pelvis, isActive);
}

} // namespace GameCore::HolyWaterFireEffect
