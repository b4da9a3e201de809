#pragma once

#include "engine/core/math/Curve.h"
#include "engine/core/math/Mathf.h"
#include "engine/widgets/Handlers.h"

namespace Engine {

enum class TweenStyle { Once, Loop, PingPong };

/// Animates a value by real time. It runs while it is enabled, and pauses while its object is hidden.
class Tweener : public Component {
public:
    static const FieldTable fields;

    /// Both continue from the current factor. From rest, they first wait for `delay` and write nothing.
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    /// Factor 0, forward, the delay armed and the start value shown. Doesn't start or stop it.
    void ResetToBeginning();
    /// Writes the value for a factor at once, also when disabled or hidden, and changes nothing else.
    void Sample(float at) { Apply(curve.Evaluate(Mathf::Clamp01(at))); }

    float duration = 1;
    float delay = 0;
    TweenStyle style = TweenStyle::Once;
    Curve curve;
    float factor = 0; ///< from 0 at the start to 1 at the end
    /// Notified at either end, when the last value has been written and the tweener is disabled.
    Handlers<> onFinished;

protected:
    /// Writes the value. `progress` is what the curve returns, and may overshoot.
    virtual void Apply(float progress) = 0;

    void onFrame() override;
    void onDisable() override;

private:
    void Play(bool forward);
    void ArmDelay();
    /// Returns whether the end has been reached.
    bool Advance(float seconds);

    float waited = 0;
    bool hasLeftRest = false;
    bool isForward = true;
};

/// A tweener between two values of a type that can be interpolated. A new kind overrides both `value`s.
template <class T>
class Tween : public Tweener {
public:
    virtual T value() const = 0;
    virtual void value(T v) = 0;

    void SetStartToCurrentValue() { from = value(); }
    void SetEndToCurrentValue() { to = value(); }

    T from;
    T to;

protected:
    Tween(T start, T end) : from(start), to(end) {}
    void Apply(float progress) override { value(Mathf::LerpUnclamped(from, to, progress)); }
};

} // namespace Engine
