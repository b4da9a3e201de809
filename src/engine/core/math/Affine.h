#pragma once

#include "engine/core/math/Bounds.h"
#include "engine/core/math/Quaternion.h"

namespace Engine {

/// An affine map, stored as the images of the three axes and of the origin.
struct Affine {
    Vector3 x = Vector3::Right;
    Vector3 y = Vector3::Up;
    Vector3 z = Vector3::Forward;
    Vector3 origin{};

    /// Scales, then rotates, then moves.
    static Affine Of(Vector3 position, Quaternion rotation, Vector3 scale);

    constexpr Vector3 MapVector(Vector3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vector3 MapPoint(Vector3 point) const { return origin + MapVector(point); }
    /// The bounds of the cube of size 1 about the origin, once it is mapped.
    constexpr Bounds CubeBounds() const { return {origin, x.Abs() + y.Abs() + z.Abs()}; }

    /// Negative for a map that mirrors.
    constexpr float Determinant() const { return Vector3::Dot(x, Vector3::Cross(y, z)); }
    /// A map that flattens space has no inverse: the result then maps everything to zero.
    Affine Inverse() const;
    /// Applies `first`, then this map.
    constexpr Affine operator*(const Affine& first) const {
        return {MapVector(first.x), MapVector(first.y), MapVector(first.z), MapPoint(first.origin)};
    }
};

} // namespace Engine
