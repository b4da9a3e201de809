/*
 * Three floats with arithmetic per component, passed by value; Length and Distance build on Dot.
 */
#pragma once

#include <cmath>

namespace Engine {

/// A position or direction in a scene: x to the right, y up, z forward.
struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    // Compares exactly, without a tolerance, so results of rounding may differ from the expected
    // vector.
    constexpr bool operator==(const Vector3&) const = default;

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    // Dividing by zero doesn't throw: the components become infinite or NaN.
    friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }

    static constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

    // For (3, 4, 0) this is the root of 25, which is 5.
    float Length() const { return std::sqrt(Dot(*this, *this)); }
    float Distance(Vector3 to) const { return (to - *this).Length(); }
};

} // namespace Engine
