#pragma once

#include "engine/scene/Layers.h"
#include "engine/scene/physics/Collider.h"

#include <limits>
#include <vector>

namespace Engine {

struct RayHit {
    Handle<Collider> collider;
    float distance = 0;
    Vector3 point;
    Vector3 normal;
    Vector2 surfaceCoordinate; ///< on a box: along its own x and z, each from 0 to 1
};

/// Queries over the working colliders. A ray never hits a collider that it starts in.
namespace Physics {

inline constexpr Vector3 Gravity{0, -9.81f, 0};
inline constexpr float Unlimited = std::numeric_limits<float>::infinity();

/// Returns the nearest hit.
std::optional<RayHit>
Raycast(const Ray& ray, float maxDistance = Unlimited, LayerMask layers = LayerMask::All);
/// Replaces `hits` by the colliders that a moving sphere touches, in no particular order. The corners of
/// boxes count as slightly larger than they are.
void SphereCastAll(
    const Ray& ray,
    float radius,
    float maxDistance,
    std::vector<Handle<Collider>>& hits,
    LayerMask layers = LayerMask::All);

} // namespace Physics
} // namespace Engine
