/*
 * Drives the SparkEmitter on its object for duration seconds after each enabling. It emits once at
 * the curve's start with a share of 1, then in each frame with the frame's seconds as the share,
 * and idles once tweenFactor has reached 1.
 */
#include "app/common/kit/decorations/TweenParticles.h"

#include "app/common/kit/decorations/SparkEmitter.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>

namespace GameCore::UI {

using Varnick::Tools::SparkEmitter;

// clang-format off
const Engine::FieldTable TweenParticles::fields = Engine::Describe<TweenParticles>("TweenParticles")
    .Requires(SparkEmitter::fields)
    .Field("curve", &TweenParticles::curve)
    .Field("duration", &TweenParticles::duration)
    .Field("maxParticles", &TweenParticles::maxParticles);
// clang-format on

void TweenParticles::onEnable() {
    tweenFactor = 0;
    Emit(1);
}

void TweenParticles::onFrame() {
    if (tweenFactor >= 1) return;
    const float seconds = clock().frameTime();
    tweenFactor = std::min(tweenFactor + seconds / duration, 1.f);
    Emit(seconds);
}

void TweenParticles::Emit(float share) {
    // With the curve at 0.5, maxParticles at 100 and a frame of 0.05 seconds, 2.5 becomes 2.
    object()->Get<SparkEmitter>()->Emit(Engine::Truncate(curve.Evaluate(tweenFactor) * maxParticles * share));
}

} // namespace GameCore::UI
