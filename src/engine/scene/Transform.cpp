/*
 * Stores placement relative to the parent and derives world values from it through the chain of
 * ancestors. World setters convert into the parent's space and go through the local setters, which
 * mark the cached matrices of the whole subtree stale.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/SceneObject.h"

#include <utility>

namespace Engine {

Transform::Transform(SceneObject& object, const Transform& original)
    : owner(object), ownPosition(original.ownPosition), ownRotation(original.ownRotation),
      ownScale(original.ownScale) {}

void Transform::localPosition(Vector3 v) {
    ownPosition = v;
    Invalidate();
}

void Transform::localRotation(Quaternion v) {
    ownRotation = v.Normalized();
    Invalidate();
}

void Transform::localScale(Vector3 v) {
    ownScale = v;
    Invalidate();
}

void Transform::ResetLocal() {
    localPosition({});
    localRotation({});
    localScale(Vector3::One);
}

void Transform::position(Vector3 v) { localPosition(parent() ? parent()->InverseTransformPoint(v) : v); }

Quaternion Transform::rotation() const { return parent() ? parent()->rotation() * ownRotation : ownRotation; }

void Transform::rotation(Quaternion v) { localRotation(parent() ? parent()->rotation().Inverse() * v : v); }

Vector3 Transform::scale() const { return parent() ? Vector3::Scale(parent()->scale(), ownScale) : ownScale; }

void Transform::LookAt(Vector3 point) {
    // A point at the object's own position gives no direction, so the rotation is left alone.
    if (point != position()) rotation(Quaternion::LookRotation(point - position()));
}

const Transform* Transform::parent() const { return owner.above ? &owner.above->transform() : nullptr; }

// Must run while the old parent is still attached, because the world values are read through it. A
// world scale of 6 under a parent scale of 2 becomes 3 locally; a parent scale of 0 can't be
// divided by, so the world value is kept.
void Transform::Rebase(const Transform& newParent) {
    const auto share = [](float whole, float part) { return part == 0 ? whole : whole / part; };
    const Vector3 own = scale();
    const Vector3 inherited = newParent.scale();
    localPosition(newParent.InverseTransformPoint(position()));
    localRotation(newParent.rotation().Inverse() * rotation());
    localScale({share(own.x, inherited.x), share(own.y, inherited.y), share(own.z, inherited.z)});
}

void Transform::Invalidate() {
    // Stopping here relies on everything below a stale transform being stale too. `Refresh` keeps
    // that rule by asking the parent for its matrix before clearing its own flag.
    if (std::exchange(isStale, true)) return;
    for (const auto& child : owner.below) child->transform().Invalidate();
}

void Transform::Refresh() const {
    const Affine local = Affine::Of(ownPosition, ownRotation, ownScale);
    world = parent() ? parent()->localToWorld() * local : local;
    isStale = false;
    ++refreshes;
}

} // namespace Engine
