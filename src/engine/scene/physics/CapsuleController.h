#pragma once

#include "engine/scene/Layers.h"
#include "engine/scene/physics/Collider.h"

#include <vector>

namespace Engine {

/// An upright capsule that stands on its object's position, and moves by colliding and sliding. It ignores
/// the object's rotation and scale.
class CapsuleController final : public Collider {
public:
    static const FieldTable fields;

    float radius = 0.35f;
    float height = 1.8f;
    float stepOffset = 0.3f; ///< the highest ledge that it steps onto
    float slopeLimit = 45;   ///< degrees

    /// The working capsules. There are too few to index them.
    static const std::vector<CapsuleController*>& All() { return working; }

    /// Moves the object as far as the colliders allow. A disabled capsule doesn't move.
    void Move(Vector3 motion);
    /// Returns how far `Move` would get, and leaves the object where it is.
    Vector3 TryMove(Vector3 motion);
    /// Lets this capsule and the collider pass through each other, or collide again.
    void IgnoreCollision(const Handle<Collider>& other, bool ignore = true);

    Bounds bounds() const override;
    std::optional<RayEntry> Intersect(const Ray& ray, float maxDistance, float margin) const override;

private:
    class Mover;

    void onEnable() override { working.push_back(this); }
    void onDisable() override { std::erase(working, this); }
    bool Ignores(const Collider& other) const;

    static inline std::vector<CapsuleController*> working;
    std::vector<Handle<Collider>> ignored;
};

} // namespace Engine
