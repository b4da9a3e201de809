#pragma once

#include "engine/core/math/Vector3.h"

namespace Engine {

/// An axis-aligned bounding box.
struct Bounds {
    Vector3 center;
    Vector3 size;

    static constexpr Bounds Between(Vector3 min, Vector3 max) { return {(min + max) / 2, max - min}; }

    constexpr Vector3 min() const { return center - size / 2; }
    constexpr Vector3 max() const { return center + size / 2; }

    /// Grown by `amount` along each axis: every side moves out by half of it.
    constexpr Bounds Expanded(float amount) const { return {center, size + Vector3{amount, amount, amount}}; }
};

} // namespace Engine
