/*
 * Moves a factor between 0 and 1 on each frame and writes the value that the curve gives for it.
 * From rest, the delay is waited out first. Only a tween that plays once, or has no duration, ends
 * by itself.
 */
#include "engine/widgets/tweens/Tweener.h"

#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {

// clang-format off
const FieldTable Tweener::fields = Describe<Tweener>("Tweener")
    .Field("duration", &Tweener::duration)
    .Field("delay", &Tweener::delay)
    .Field("curve", &Tweener::curve)
    .Field("repeat", &Tweener::style, {
        {"once", TweenStyle::Once}, {"loop", TweenStyle::Loop}, {"pingPong", TweenStyle::PingPong}});
// clang-format on

void Tweener::Play(bool forward) {
    // A running tween that is turned round doesn't wait again.
    if (!enabled()) ArmDelay();
    isForward = forward;
    enabled(true);
}

void Tweener::ResetToBeginning() {
    factor = 0;
    isForward = true;
    ArmDelay();
    Sample(0);
}

void Tweener::onFrame() {
    float seconds = clock().realFrameTime();
    if (!hasLeftRest) {
        waited += seconds;
        if (waited < delay) return;
        // Only the time beyond the delay counts: with a delay of 1, a frame of 0.3 after 0.9
        // advances by 0.2.
        seconds = std::min(seconds, waited - delay);
        hasLeftRest = true;
    }
    const bool hasEnded = Advance(seconds);
    Sample(factor);
    if (!hasEnded) return;
    // Disabled before the handlers run, so that one of them can play it again.
    enabled(false);
    onFinished.Raise();
}

void Tweener::onDisable() {
    if (!enabled()) ArmDelay(); // otherwise it is only hidden
}

void Tweener::ArmDelay() {
    hasLeftRest = false;
    waited = 0;
}

bool Tweener::Advance(float seconds) {
    const float end = isForward ? 1 : 0;
    if (duration <= 0 || style == TweenStyle::Once) {
        factor = duration <= 0 ? end : Mathf::MoveTowards(factor, end, seconds / duration);
        return factor == end;
    }
    const float step = seconds / duration;
    if (style == TweenStyle::Loop) {
        factor = Mathf::Repeat(factor + (isForward ? step : -step), 1);
    } else {
        // One phase from 0 to 2 covers both ways: 0.9 forward plus 0.3 is 1.2, which becomes 0.8
        // on the way back.
        const float phase = Mathf::Repeat((isForward ? factor : 2 - factor) + step, 2);
        isForward = phase < 1;
        factor = isForward ? phase : 2 - phase;
    }
    return false;
}

} // namespace Engine
