#pragma once

#include "engine/core/math/Vector3.h"

#include <algorithm>
#include <numbers>

/// Interpolation and angles in single precision. Angles are in degrees.
namespace Engine::Mathf {

constexpr float Pi = std::numbers::pi_v<float>;

constexpr float Radians(float degrees) { return degrees * (Pi / 180); }
constexpr float Degrees(float radians) { return radians * (180 / Pi); }
constexpr float Clamp01(float value) { return std::clamp(value, 0.f, 1.f); }

/// For numbers, vectors and colours. Overshoots when `t` lies outside 0 to 1.
template <class T>
constexpr T LerpUnclamped(T from, T to, float t) {
    return t == 1 ? to : from + (to - from) * t;
}
template <class T>
constexpr T Lerp(T from, T to, float t) {
    return LerpUnclamped(from, to, Clamp01(t));
}
/// Where `value` lies between the two, from 0 to 1; 0 when they are equal.
constexpr float InverseLerp(float from, float to, float value) {
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}
/// Steps towards `to` by at most `step`.
constexpr float MoveTowards(float from, float to, float step) {
    return from < to ? std::min(from + step, to) : std::max(from - step, to);
}

/// Wraps `value` into [0, length).
float Repeat(float value, float length);
/// The shortest turn from one angle to the other, in (-180, 180].
float DeltaAngle(float from, float to);
/// Interpolates along the shortest turn.
float LerpAngle(float from, float to, float t);

/// One step of a critically damped spring that reaches `to` in about `smoothTime` and never passes it. The
/// caller keeps `velocity` between the steps.
Vector3
SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float maxSpeed, float stepTime);

} // namespace Engine::Mathf
