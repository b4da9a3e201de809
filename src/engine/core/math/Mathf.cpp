/*
 * Wraps angles and moves a point smoothly towards a target.
 */
#include "engine/core/math/Mathf.h"

#include <cmath>

namespace Engine::Mathf {

float Repeat(float value, float length) {
    // Rounding down also handles negative values: -90 with a length of 360 becomes 270.
    const float wrapped = value - length * std::floor(value / length);
    return wrapped >= 0 && wrapped < length ? wrapped : 0; // rounding can land on either end
}

float DeltaAngle(float from, float to) {
    // From 350 to 10 the difference of -340 wraps to 20; from 10 to 350 it is 340, which becomes
    // -20.
    const float turn = Repeat(to - from, 360);
    return turn > 180 ? turn - 360 : turn;
}

float LerpAngle(float from, float to, float t) { return from + DeltaAngle(from, to) * Clamp01(t); }

Vector3
SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float maxSpeed, float stepTime) {
    const float time = std::max(smoothTime, 1e-4f);
    const float frequency = 2 / time;
    const float decay = std::exp(-frequency * stepTime);
    // Limiting the distance to the target is what limits the speed.
    const Vector3 offset = (from - to).Limited(maxSpeed * time);
    const Vector3 drift = (velocity + offset * frequency) * stepTime;
    const Vector3 next = from - offset + (offset + drift) * decay;

    // Positive once the step lies beyond the target; it then stops there with no velocity.
    const bool passed = Vector3::Dot(to - from, next - to) > 0;
    velocity = passed ? Vector3{} : (velocity - drift * frequency) * decay;
    return passed ? to : next;
}

} // namespace Engine::Mathf
