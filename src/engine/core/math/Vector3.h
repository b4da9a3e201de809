/*
 * Vector arithmetic on small values that are passed by copy. The functions build on one another:
 * equality and lengths come from Dot, and Max and Abs come from Min. Only the functions that need
 * a square root can't run at compile time.
 */
#pragma once

#include <algorithm>
#include <cmath>

namespace Engine {

/// A position or direction in a scene: x to the right, y up, z forward.
struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    // Only declared here, because the type is still incomplete within its own body; the
    // definitions follow the struct.
    static const Vector3 One;
    static const Vector3 Right;
    static const Vector3 Up;
    static const Vector3 Forward;

    /// Vectors are equal below a squared distance of 1e-10.
    constexpr bool operator==(const Vector3& other) const { return (*this - other).SquaredLength() < 1e-10f; }

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.x / s, a.y / s, a.z / s}; }
    constexpr Vector3& operator+=(Vector3 other) { return *this = *this + other; }
    constexpr Vector3& operator-=(Vector3 other) { return *this = *this - other; }

    static constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
    // Perpendicular to both: Right with Up gives Forward. Swapping the arguments flips the sign,
    // and parallel vectors give zero.
    static constexpr Vector3 Cross(Vector3 a, Vector3 b) {
        return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }

    // Component-wise.
    static constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    static constexpr Vector3 Min(Vector3 a, Vector3 b) {
        return {std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z)};
    }
    // The larger number is the negated smaller one of the negatives: for 2 and 5, -min(-2, -5) is
    // 5.
    static constexpr Vector3 Max(Vector3 a, Vector3 b) { return -Min(-a, -b); }
    // The larger of each component and its negative, so -3 becomes 3.
    constexpr Vector3 Abs() const { return Max(*this, -*this); }

    constexpr float SquaredLength() const { return Dot(*this, *this); }
    float Length() const { return std::sqrt(SquaredLength()); }
    float Distance(Vector3 to) const { return (to - *this).Length(); }
    /// Zero for a length up to 1e-5.
    Vector3 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vector3{}; }
    /// Shortened to `length` if it is longer.
    Vector3 Limited(float length) const { return Length() > length ? Normalized() * length : *this; }
};

// `inline` lets many source files include these definitions, and `constexpr` makes the constants
// usable at compile time.
inline constexpr Vector3 Vector3::One{1, 1, 1};
inline constexpr Vector3 Vector3::Right{1, 0, 0};
inline constexpr Vector3 Vector3::Up{0, 1, 0};
inline constexpr Vector3 Vector3::Forward{0, 0, 1};

} // namespace Engine
