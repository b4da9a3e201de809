#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/physics/OrientedBox.h"

namespace Engine {

/// A shape that stops rays and bodies while the component works. It lies on its object's layer.
class Collider : public Component {
public:
    /// In the world; also valid while the collider is disabled.
    virtual Bounds bounds() const = 0;
    /// Intersects the ray with the shape grown by `margin`. Returns none for a ray that starts inside.
    virtual std::optional<RayEntry> Intersect(const Ray& ray, float maxDistance, float margin) const = 0;

private:
    bool needsFrames() const final { return false; }
};

} // namespace Engine
