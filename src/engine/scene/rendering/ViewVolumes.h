#pragma once

#include "engine/core/math/Affine.h"
#include "engine/core/math/Vector2.h"

namespace Engine {

class Camera;

/// What a camera sees.
struct Frustum {
    static Frustum Of(const Camera& camera);

    /// Conservative: may be true for a sphere that is just outside.
    bool Touches(Vector3 center, float radius) const;
    float DepthOf(Vector3 point) const { return worldToView.MapPoint(point).z; }

    Affine viewToWorld;
    Affine worldToView;
    Vector2 spread; ///< see `Camera::spread`
    Vector2 slack;  ///< how far a side moves along x and y when it is pushed out by 1
    float nearClip = 0;
    float farClip = 0;
    /// The spot on the ground that the camera looks at. Fog, lights and shadows centre on it.
    Vector3 focus;
    float focusRadius = 0; ///< about how far the view reaches around `focus`
};

/// The part of the world that the shadow map covers: a column along the light's direction.
struct ShadowVolume {
    static constexpr int MapSize = 1024;
    static constexpr float HalfDepth = 80;

    static ShadowVolume Around(const Frustum& view, Quaternion lightRotation);

    bool Touches(Vector3 center, float radius) const;
    float texelSize() const { return 2 * halfWidth / MapSize; }

    Affine worldToLight;
    float halfWidth = 1;
};

} // namespace Engine
