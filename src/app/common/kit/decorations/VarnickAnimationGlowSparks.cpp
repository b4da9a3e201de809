/*
 * Plays a glow, a swell and a fade on one clock, currentTime, which counts in shares of
 * timeOfAnimation and is empty at rest. Play sets the clock, and onFrame advances it and hands
 * each phase its own progress. The phases steer the overlay's alpha, the scale and the emitter's
 * rate; the burst is fired separately, once for each run.
 */
#include "app/common/kit/decorations/VarnickAnimationGlowSparks.h"

#include "app/common/kit/decorations/SparkEmitter.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

namespace Varnick::Tools {
namespace {

constexpr float BangProgress = 0.8f; // of the swell

} // namespace

// clang-format off
const Engine::FieldTable VarnickAnimationGlowSparks::fields = Engine::Describe<VarnickAnimationGlowSparks>("VarnickAnimationGlowSparks")
    .Field("isPlayAnim", &VarnickAnimationGlowSparks::isPlayAnim)
    .Field("trScale", &VarnickAnimationGlowSparks::trScale)
    .Field("sprOverlay", &VarnickAnimationGlowSparks::sprOverlay)
    .Field("particles", &VarnickAnimationGlowSparks::particles)
    .Field("timeOfAnimation", &VarnickAnimationGlowSparks::timeOfAnimation)
    .Field("firstPartPercent", &VarnickAnimationGlowSparks::firstPartPercent)
    .Field("timeOfFinishing", &VarnickAnimationGlowSparks::timeOfFinishing)
    .Field("countOfSparksMax", &VarnickAnimationGlowSparks::countOfSparksMax)
    .Field("countOfSparksBang", &VarnickAnimationGlowSparks::countOfSparksBang)
    .Field("isWithBangAnimation", &VarnickAnimationGlowSparks::isWithBangAnimation)
    .Field("scaleCurve", &VarnickAnimationGlowSparks::scaleCurve);
// clang-format on

void VarnickAnimationGlowSparks::Play() {
    // Having a time is what makes onFrame work. Called in the middle of a run, this starts it
    // over.
    currentTime = 0;
    isBangEmited = false;
    // The request is used up here, or onFrame would start over in every frame.
    isPlayAnim = false;
}

void VarnickAnimationGlowSparks::onFrame() {
    if (isPlayAnim) Play();
    if (!currentTime) return;
    const float t = *currentTime += clock().frameTime() / timeOfAnimation;
    if (t < firstPartPercent) return GlowIn(t / firstPartPercent);

    // With firstPartPercent at 0.5, a t of 0.9 gives 0.8, the moment of the bang.
    const float swell = Engine::Mathf::InverseLerp(firstPartPercent, 1, t);
    if (t < 1) {
        Swell(swell);
    } else if (t < 1 + timeOfFinishing) {
        FadeOut((t - 1) / timeOfFinishing);
    } else {
        // This empties the clock, but swell is already worked out, so a bang that is still owed
        // goes off below.
        Rest();
    }
    // Also after the swell, which a long frame may skip.
    if (isWithBangAnimation && swell >= BangProgress && !isBangEmited) Bang();
}

void VarnickAnimationGlowSparks::GlowIn(float progress) {
    sprOverlay->alpha(progress);
    particles->rate = countOfSparksMax * progress;
    trScale->transform().localScale(Engine::Vector3::One);
}

void VarnickAnimationGlowSparks::Swell(float progress) {
    trScale->transform().localScale(Engine::Vector3::One * scaleCurve.Evaluate(progress));
    // With a bang there are no sparks before it. After it the rate falls from 0.2 * 250 = 50 a
    // second to 0.
    const float rateOfBang = progress < BangProgress ? 0 : countOfSparksBang;
    particles->rate = (1 - progress) * (isWithBangAnimation ? rateOfBang : countOfSparksMax);
}

void VarnickAnimationGlowSparks::FadeOut(float progress) {
    sprOverlay->alpha(1 - progress);
    particles->rate = 0;
    trScale->transform().localScale(Engine::Vector3::One);
}

void VarnickAnimationGlowSparks::Bang() {
    // Set before the action runs: if that calls Play, the flag cleared there must stay cleared, or
    // the new run would have no bang.
    isBangEmited = true;
    particles->Emit(Engine::Truncate(countOfSparksBang));
    if (actionOnBang) actionOnBang();
}

void VarnickAnimationGlowSparks::Rest() {
    currentTime.reset();
    // The end of a fade is also the resting look: overlay invisible, no sparks, normal scale.
    // Enabling comes through here too, so an interrupted run is not resumed.
    FadeOut(1);
}

} // namespace Varnick::Tools
