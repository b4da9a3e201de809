#pragma once

#include <cmath>

namespace Engine {

/// A position, size or direction in a plane: x to the right, y up.
struct Vector2 {
    float x = 0;
    float y = 0;

    /// Vectors are equal below a squared distance of 1e-10.
    constexpr bool operator==(const Vector2& other) const { return (*this - other).SquaredLength() < 1e-10f; }

    constexpr Vector2 operator-() const { return {-x, -y}; }
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
    friend constexpr Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
    constexpr Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    constexpr Vector2& operator-=(Vector2 other) { return *this = *this - other; }

    static constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
    /// The component-wise product.
    static constexpr Vector2 Scale(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }

    constexpr float SquaredLength() const { return Dot(*this, *this); }
    float Length() const { return std::sqrt(SquaredLength()); }
    float Distance(Vector2 to) const { return (to - *this).Length(); }
    /// Zero for a length up to 1e-5.
    Vector2 Normalized() const { return Length() > 1e-5f ? *this / Length() : Vector2{}; }
};

} // namespace Engine
