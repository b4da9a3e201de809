/*
 * Builds rotations from angles, axes or directions, combines them and applies them to vectors.
 * Euler and eulerAngles must agree on the order and signs of the angles, and LookRotation relies
 * on both conventions.
 */
#include "engine/core/math/Quaternion.h"

#include "engine/core/math/Mathf.h"

#include <cmath>

namespace Engine {
namespace {

float DotProduct(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

float AngleOf(float sine, float cosine) {
    return Mathf::Repeat(Mathf::Degrees(std::atan2(sine, cosine)), 360);
}

// A positive pitch turns forward downwards, hence the minus. The cosine is never negative, so the
// result lies in 0 to 90 or 270 to 360.
float PitchOf(Vector3 forward) { return AngleOf(-forward.y, std::hypot(forward.x, forward.z)); }

} // namespace

Quaternion Quaternion::Euler(Vector3 angles) {
    // The rightmost factor applies first: roll about z, then pitch about x, then yaw about y.
    return AngleAxis(angles.y, Vector3::Up) * AngleAxis(angles.x, Vector3::Right) *
        AngleAxis(angles.z, Vector3::Forward);
}

Quaternion Quaternion::AngleAxis(float angle, Vector3 axis) {
    const float half = Mathf::Radians(angle) / 2;
    const Vector3 part = axis.Normalized() * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

Quaternion Quaternion::LookRotation(Vector3 forward) {
    // A zero vector has no direction to look in.
    if (forward == Vector3{}) return {};
    return Euler({PitchOf(forward), AngleOf(forward.x, forward.z), 0});
}

Vector3 Quaternion::eulerAngles() const {
    const Vector3 right = *this * Vector3::Right;
    const Vector3 up = *this * Vector3::Up;
    const Vector3 forward = *this * Vector3::Forward;
    // Straight up or down, yaw and roll turn about the same axis: all of the turn counts as yaw.
    if (std::hypot(forward.x, forward.z) < 1e-4f) return {PitchOf(forward), AngleOf(-right.z, right.x), 0};
    // Both right.y and up.y carry the cosine of the pitch as a factor, which cancels out in the
    // angle.
    return {PitchOf(forward), AngleOf(forward.x, forward.z), AngleOf(right.y, up.y)};
}

Quaternion Quaternion::Normalized() const {
    const float length = std::sqrt(DotProduct(*this, *this));
    return length > 1e-5f ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion{};
}

Quaternion Quaternion::operator*(Quaternion first) const {
    const Vector3 a{x, y, z};
    const Vector3 b{first.x, first.y, first.z};
    const Vector3 part = b * w + a * first.w + Vector3::Cross(a, b);
    return {part.x, part.y, part.z, w * first.w - Vector3::Dot(a, b)};
}

// Holds for unit quaternions only. A turn of 90 degrees about Up takes Forward to Right.
Vector3 Quaternion::operator*(Vector3 vector) const {
    const Vector3 axis{x, y, z};
    const Vector3 twice = Vector3::Cross(axis, vector) * 2;
    return vector + twice * w + Vector3::Cross(axis, twice);
}

} // namespace Engine
