#pragma once

#include "engine/core/math/Affine.h"

#include <cstdint>

namespace Engine {

class SceneObject;

/// The position, rotation and scale of a scene object. "Local" is relative to its parent; everything else is
/// in the world.
class Transform {
public:
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    /// Null for the root of the stage.
    const Transform* parent() const;

    Vector3 localPosition() const { return ownPosition; }
    void localPosition(Vector3 v);
    Quaternion localRotation() const { return ownRotation; }
    void localRotation(Quaternion v);
    Vector3 localEulerAngles() const { return ownRotation.eulerAngles(); }
    void localEulerAngles(Vector3 v) { localRotation(Quaternion::Euler(v)); }
    Vector3 localScale() const { return ownScale; }
    void localScale(Vector3 v);
    /// Moves the object onto its parent, unrotated and with scale 1.
    void ResetLocal();

    Vector3 position() const { return localToWorld().origin; }
    void position(Vector3 v);
    Quaternion rotation() const;
    void rotation(Quaternion v);
    Vector3 eulerAngles() const { return rotation().eulerAngles(); }
    void eulerAngles(Vector3 v) { rotation(Quaternion::Euler(v)); }
    /// Only approximate for a rotated object below an unevenly scaled one.
    Vector3 scale() const;

    Vector3 right() const { return TransformDirection(Vector3::Right); }
    Vector3 up() const { return TransformDirection(Vector3::Up); }
    Vector3 forward() const { return TransformDirection(Vector3::Forward); }
    /// Turns `forward` to a point; does nothing if the object is at that point.
    void LookAt(Vector3 point);

    // From the object's own space to the world, and back. Directions are only rotated.
    Vector3 TransformPoint(Vector3 point) const { return localToWorld().MapPoint(point); }
    Vector3 InverseTransformPoint(Vector3 point) const { return localToWorld().Inverse().MapPoint(point); }
    Vector3 TransformDirection(Vector3 direction) const { return rotation() * direction; }
    Vector3 InverseTransformDirection(Vector3 direction) const { return rotation().Inverse() * direction; }

    const Affine& localToWorld() const {
        if (isStale) Refresh();
        return world;
    }
    /// Changes whenever the object has moved in the world, and is never 0: the key for caches.
    std::uint64_t revision() const {
        if (isStale) Refresh();
        return refreshes;
    }

private:
    friend class SceneObject;

    explicit Transform(SceneObject& object) : owner(object) {}
    Transform(SceneObject& object, const Transform& original);

    /// Sets the local placement that has the present world placement below another parent.
    void Rebase(const Transform& newParent);
    void Invalidate();
    void Refresh() const;

    SceneObject& owner;
    mutable bool isStale = true; // if so, all descendants are stale too
    mutable std::uint64_t refreshes = 0;
    mutable Affine world;
    Vector3 ownPosition;
    Quaternion ownRotation;
    Vector3 ownScale = Vector3::One;
};

} // namespace Engine
