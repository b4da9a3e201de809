/*
 * Lets an effect emit only as long as callers keep renewing it. SetEffectState restarts a
 * countdown of 0.2 seconds, and onFrame stops the emission when that runs out.
 */
#include "app/match/effects/ParticleEffect.h"

#include "app/match/effects/VisualEffectSetter.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable ParticleEffect::fields = Engine::Describe<ParticleEffect>("ParticleEffect");

void ParticleEffect::SetEffectState(
    const Engine::Handle<Engine::SceneObject>& character, std::string_view tag, bool isActive) {
    // The template must carry a ParticleEffect, since the result of Get is used unchecked.
    if (const auto effect = VisualEffectSetter::SetEffectState(tag, character, isActive))
        effect->Get<ParticleEffect>()->timeToFinish = KeepAliveTime;
}

void ParticleEffect::EffectForceDisable(
    const Engine::Handle<Engine::SceneObject>& character, std::string_view tag) {
    if (const auto effect = character->FindPath(tag)) effect->active(false);
}

void ParticleEffect::onFrame() {
    if (timeToFinish <= 0) return;
    timeToFinish -= clock().frameTime();
    // The object's name serves as the tag, because effects are children named after their
    // template.
    if (timeToFinish <= 0) VisualEffectSetter::SetEffectState(object()->name(), object()->parent(), false);
}

} // namespace GameCore
