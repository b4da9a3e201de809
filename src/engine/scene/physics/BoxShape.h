#pragma once

#include "engine/scene/physics/Collider.h"
#include "engine/scene/physics/ColliderGrid.h"

namespace Engine {

/// A box collider that follows its object: a wall, a prop, or a floor. By default it is the box around the
/// object's solid, or else the unit cube. Queries see a moved box from the next frame on.
class BoxShape final : public Collider {
public:
    static const FieldTable fields;

    BoxShape() = default;
    explicit BoxShape(const Bounds& local) : center(local.center), size(local.size) {}

    /// Maps the cube of size 1 about the origin onto the box.
    Affine cubeToWorld() const;
    const OrientedBox& box() const;
    Bounds bounds() const override { return box().bounds(); }
    std::optional<RayEntry> Intersect(const Ray& ray, float maxDistance, float margin) const override;

private:
    friend class ColliderGrid;

    void onCreate() override;
    void onEnable() override;
    void onDisable() override;

    std::optional<Vector3> center, size;
    mutable OrientedBox world;
    mutable std::uint64_t worldRevision = 0;
    ColliderGrid::Entry entry;
};

} // namespace Engine
