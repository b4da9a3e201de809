/*
 * Tests rays and moving spheres against the working capsules, one by one, and against the boxes
 * that the shared grid proposes. The grid only narrows the choice; each collider's own Intersect
 * decides. A sphere is cast as a ray against shapes grown by its radius.
 */
#include "engine/scene/physics/Physics.h"

#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/physics/CapsuleController.h"

namespace Engine::Physics {

std::optional<RayHit> Raycast(const Ray& ray, float maxDistance, LayerMask layers) {
    if (ray.direction == Vector3{}) return std::nullopt;
    RayEntry nearest{maxDistance, {}};
    Collider* hit = nullptr;
    const auto test = [&](auto* collider) {
        if (!layers.Contains(collider->layer())) return;
        // The nearest distance so far is the limit for each later test, and also ends the walk
        // once the next square begins beyond it.
        if (const auto entry = collider->Intersect(ray, nearest.distance, 0)) {
            nearest = *entry;
            hit = collider;
        }
    };
    for (CapsuleController* const capsule : CapsuleController::All()) test(capsule);
    for (ColliderGrid::RayWalk walk(ColliderGrid::Shared(), ray); walk.Reaches(nearest.distance);) {
        for (BoxShape* const box : walk.Next()) test(box);
    }
    if (!hit) return std::nullopt;

    const Vector3 point = ray.PointAt(nearest.distance);
    const auto* const box = dynamic_cast<const BoxShape*>(hit);
    return RayHit{
        hit, nearest.distance, point, nearest.normal, box ? box->box().SurfaceCoordinate(point) : Vector2{}};
}

void SphereCastAll(
    const Ray& ray, float radius, float maxDistance, std::vector<Handle<Collider>>& hits, LayerMask layers) {
    hits.clear();
    const auto test = [&](auto* collider) {
        if (layers.Contains(collider->layer()) && collider->Intersect(ray, maxDistance, radius))
            hits.emplace_back(collider);
    };
    // The cap keeps the swept bounds finite when the distance is unlimited.
    const Vector3 end = ray.PointAt(std::min(maxDistance, 1e4f));
    const Bounds swept = Bounds::Between(Vector3::Min(ray.origin, end), Vector3::Max(ray.origin, end));
    for (CapsuleController* const capsule : CapsuleController::All()) test(capsule);
    // The margin exceeds the radius because a grown box keeps sharp corners, which reach up to
    // 1.73 times the radius outwards.
    for (BoxShape* const box : ColliderGrid::Shared().Near(swept.Expanded(4 * radius))) test(box);
}

} // namespace Engine::Physics
