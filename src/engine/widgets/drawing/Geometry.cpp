#include "engine/widgets/drawing/Geometry.h"

#include "engine/scene/Transform.h"

#include <cmath>

namespace Engine {
namespace {

bool IsAtOrBelow(const Transform* transform, const Transform* ancestor) {
    while (transform && transform != ancestor) transform = transform->parent();
    return transform == ancestor;
}

Affine2 UpTo(const Transform* transform, const Transform* ancestor) {
    return transform == ancestor ? Affine2{}
                                 : UpTo(transform->parent(), ancestor) * Affine2::Local(*transform);
}

} // namespace

Affine2 Affine2::Local(const Transform& transform) {
    const Vector3 at = transform.localPosition();
    const Vector3 scale = transform.localScale();
    const Quaternion rotation = transform.localRotation();
    if (rotation == Quaternion{}) return {{scale.x, 0}, {0, scale.y}, {at.x, at.y}};
    const Affine full = Affine::Of(at, rotation, scale);
    return {{full.x.x, full.x.y}, {full.y.x, full.y.y}, {at.x, at.y}};
}

Affine2 Affine2::Between(const Transform& from, const Transform& to) {
    const Transform* common = &to;
    while (!IsAtOrBelow(&from, common)) common = common->parent();
    return UpTo(&to, common).Inverse() * UpTo(&from, common);
}

Rect Affine2::Bounds(const Rect& rect) const {
    const Vector2 size{
        std::abs(xAxis.x) * rect.width() + std::abs(yAxis.x) * rect.height(),
        std::abs(xAxis.y) * rect.width() + std::abs(yAxis.y) * rect.height()};
    return Rect::Around(Point(rect.center()), size);
}

float Affine2::scale() const { return std::max(xAxis.Length(), yAxis.Length()); }

Affine2 Affine2::Inverse() const {
    const float factor = determinant() == 0 ? 0 : 1 / determinant();
    Affine2 inverse{Vector2{yAxis.y, -xAxis.y} * factor, Vector2{-yAxis.x, xAxis.x} * factor, {}};
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}

} // namespace Engine
