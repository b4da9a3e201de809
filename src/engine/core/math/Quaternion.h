#pragma once

#include "engine/core/math/Vector3.h"

namespace Engine {

/// A rotation. Angles are in degrees: a yaw of a faces (sin a, 0, cos a), a positive pitch looks down, and a
/// positive roll turns x towards y.
struct Quaternion {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 1;

    /// Rolls about z, then pitches about x, then yaws about y.
    static Quaternion Euler(Vector3 angles);
    static Quaternion AngleAxis(float angle, Vector3 axis);
    /// Turns z to `forward` without any roll; no rotation for a zero vector.
    static Quaternion LookRotation(Vector3 forward);

    /// The angles for `Euler`, each in [0, 360).
    Vector3 eulerAngles() const;
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Quaternion Normalized() const;

    constexpr bool operator==(const Quaternion&) const = default;
    /// Rotates by `first`, then by this.
    Quaternion operator*(Quaternion first) const;
    Vector3 operator*(Vector3 vector) const;
};

} // namespace Engine
