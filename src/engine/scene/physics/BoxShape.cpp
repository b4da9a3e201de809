/*
 * Places a box collider in the world and answers ray queries against it. The world box is cached
 * under the transform's revision, and the shape is in the shared ColliderGrid only while enabled.
 */
#include "engine/scene/physics/BoxShape.h"

#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable BoxShape::fields =
    Describe<BoxShape>("BoxShape").Field("center", &BoxShape::center).Field("size", &BoxShape::size);

Affine BoxShape::cubeToWorld() const {
    const auto solid = object()->Get<Solid>();
    // Center and size fall back separately, so a shape may set one and take the other from the
    // solid.
    const Affine local = Affine::Of(
        center.value_or(solid ? solid->center : Vector3{}),
        {},
        size.value_or(solid ? solid->size : Vector3::One));
    return transform().localToWorld() * local;
}

const OrientedBox& BoxShape::box() const {
    const Transform& placement = transform();
    // Stores the new revision while comparing the old one. Revisions are never 0, so a
    // worldRevision of 0 forces a rebuild.
    if (std::exchange(worldRevision, placement.revision()) != placement.revision())
        world = {cubeToWorld(), placement.rotation()};
    return world;
}

std::optional<RayEntry> BoxShape::Intersect(const Ray& ray, float maxDistance, float margin) const {
    return margin == 0 ? box().Intersect(ray, maxDistance) : box().Grown(margin).Intersect(ray, maxDistance);
}

void BoxShape::onCreate() {
    worldRevision = 0; // a clone starts with its original's cache
}

void BoxShape::onEnable() { ColliderGrid::Shared().Add(*this); }

void BoxShape::onDisable() { ColliderGrid::Shared().Remove(*this); }

} // namespace Engine
