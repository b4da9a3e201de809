/*
 * Describes a box by its centre, three perpendicular unit axes and half sizes. The queries project
 * a point or ray onto each axis in turn, which reduces a rotated box to three separate ranges
 * around zero.
 */
#include "engine/scene/physics/OrientedBox.h"

#include "engine/core/math/Mathf.h"

#include <limits>

namespace Engine {

OrientedBox::OrientedBox(const Affine& cube, Quaternion rotation) : center(cube.origin) {
    const std::array edges{cube.x, cube.y, cube.z};
    for (int i = 0; i < 3; ++i) {
        const float length = edges[i].Length();
        // A flattened edge has no usable direction, so the rotation turns the default axis
        // instead.
        axes[i] = length > 1e-5f ? edges[i] / length : rotation * axes[i];
        halfSizes[i] = length / 2;
    }
}

Bounds OrientedBox::bounds() const {
    Vector3 size;
    for (int i = 0; i < 3; ++i) size += axes[i].Abs() * (2 * halfSizes[i]);
    return {center, size};
}

OrientedBox OrientedBox::Grown(float margin) const {
    OrientedBox grown = *this;
    for (float& halfSize : grown.halfSizes) halfSize += margin;
    return grown;
}

std::optional<RayEntry> OrientedBox::Intersect(const Ray& ray, float maxDistance) const {
    RayEntry entry{-1, {}};
    float exit = maxDistance;
    for (int i = 0; i < 3; ++i) {
        const float offset = Vector3::Dot(ray.origin - center, axes[i]);
        const float speed = Vector3::Dot(ray.direction, axes[i]);
        if (std::abs(speed) < 1e-8f) {
            if (std::abs(offset) > halfSizes[i]) return std::nullopt;
            continue;
        }
        // With half size 1, offset -3 and speed 1, the ray enters between this pair of faces at 2
        // and leaves at 4. It is inside the box from the last entry to the first exit, and misses
        // if the exit comes first.
        const float farFace = std::copysign(halfSizes[i], speed);
        if (const float enters = (-farFace - offset) / speed; enters > entry.distance)
            entry = {enters, speed > 0 ? -axes[i] : axes[i]};
        exit = std::min(exit, (farFace - offset) / speed);
        if (entry.distance > exit) return std::nullopt;
    }
    return entry.distance >= 0 ? std::optional(entry) : std::nullopt;
}

Vector3 OrientedBox::ClosestPoint(Vector3 point) const {
    Vector3 closest = point;
    for (int i = 0; i < 3; ++i) {
        const float offset = Vector3::Dot(point - center, axes[i]);
        // Adds nothing within the half size, so an inner point is returned as it is.
        closest += axes[i] * (std::clamp(offset, -halfSizes[i], halfSizes[i]) - offset);
    }
    return closest;
}

Vector3 OrientedBox::WayOut(Vector3 point) const {
    Vector3 way;
    float shortest = std::numeric_limits<float>::max();
    for (int i = 0; i < 3; ++i) {
        const Vector3 level{axes[i].x, 0, axes[i].z};
        // Skips an axis steeper than 60 degrees. At most one of three perpendicular axes can be,
        // so a way always remains.
        if (level.Length() < 0.5f) continue;
        const float offset = Vector3::Dot(point - center, axes[i]);
        // A level move advances less along a tilted axis: a depth of 0.4 with a level part of 0.8
        // takes 0.5. The minimum still pushes a point that lies on the surface.
        const float length = std::max(halfSizes[i] - std::abs(offset), 1e-3f) / level.Length();
        if (length >= shortest) continue;
        shortest = length;
        way = level.Normalized() * std::copysign(length, offset);
    }
    return way;
}

Vector2 OrientedBox::SurfaceCoordinate(Vector3 point) const {
    const auto along = [&](int i) {
        return Mathf::InverseLerp(-halfSizes[i], halfSizes[i], Vector3::Dot(point - center, axes[i]));
    };
    return {along(0), along(2)};
}

} // namespace Engine
