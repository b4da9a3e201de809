#pragma once

#include "engine/core/math/Affine.h"
#include "engine/core/math/Ray.h"
#include "engine/core/math/Vector2.h"

#include <array>
#include <optional>

namespace Engine {

/// Where a ray enters a shape.
struct RayEntry {
    float distance = 0;
    Vector3 normal;
};

/// A box in the world, with any rotation.
class OrientedBox {
public:
    OrientedBox() = default;
    /// The image of the unit cube. The map may flatten it, but not shear it.
    OrientedBox(const Affine& cube, Quaternion rotation);

    Bounds bounds() const;
    /// The box with every face moved outwards by `margin`.
    OrientedBox Grown(float margin) const;

    /// Returns none for a ray that misses, or that starts inside.
    std::optional<RayEntry> Intersect(const Ray& ray, float maxDistance) const;
    Vector3 ClosestPoint(Vector3 point) const;
    /// The shortest horizontal move that brings an inner point to the surface.
    Vector3 WayOut(Vector3 point) const;
    /// A point's position along the box's own x and z, each from 0 to 1.
    Vector2 SurfaceCoordinate(Vector3 point) const;

    Vector3 center;

private:
    std::array<Vector3, 3> axes{Vector3::Right, Vector3::Up, Vector3::Forward};
    std::array<float, 3> halfSizes{};
};

} // namespace Engine
