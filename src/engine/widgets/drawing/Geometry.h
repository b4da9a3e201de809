#pragma once

#include "engine/core/math/Vector2.h"

#include <algorithm>

namespace Engine {

class Transform;

/// An upright rectangle; y points up.
struct Rect {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    static constexpr Rect Around(Vector2 center, Vector2 size) {
        return {center.x - size.x / 2, center.y - size.y / 2, center.x + size.x / 2, center.y + size.y / 2};
    }

    constexpr bool operator==(const Rect&) const = default;

    constexpr float width() const { return right - left; }
    constexpr float height() const { return top - bottom; }
    constexpr Vector2 size() const { return {width(), height()}; }
    constexpr Vector2 center() const { return At({0.5f, 0.5f}); }
    constexpr bool empty() const { return right <= left || top <= bottom; }

    /// The point at a share of the size: (0, 0) is the bottom left corner, (1, 1) the top right one.
    constexpr Vector2 At(Vector2 share) const {
        return {left + width() * share.x, bottom + height() * share.y};
    }
    constexpr bool Contains(Vector2 p) const {
        return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top;
    }
    constexpr Rect Moved(Vector2 by) const { return {left + by.x, bottom + by.y, right + by.x, top + by.y}; }
    constexpr Rect Grown(float by) const { return {left - by, bottom - by, right + by, top + by}; }
    constexpr Rect Intersection(const Rect& o) const {
        return {
            std::max(left, o.left),
            std::max(bottom, o.bottom),
            std::min(right, o.right),
            std::min(top, o.top)};
    }
    constexpr Rect Union(const Rect& o) const {
        return {
            std::min(left, o.left),
            std::min(bottom, o.bottom),
            std::max(right, o.right),
            std::max(top, o.top)};
    }
};

/// Maps the points of one plane to another, such as a widget's own units to the pixels of the screen.
struct Affine2 {
    Vector2 xAxis{1, 0};
    Vector2 yAxis{0, 1};
    Vector2 origin;

    /// From an object's space to that of its parent, seen along z.
    static Affine2 Local(const Transform& transform);
    /// From the space of one object to that of another. Their common ancestors don't count, so it is exact
    /// even while a dialog around both grows from scale 0.
    static Affine2 Between(const Transform& from, const Transform& to);

    constexpr Vector2 Direction(Vector2 v) const {
        return {xAxis.x * v.x + yAxis.x * v.y, xAxis.y * v.x + yAxis.y * v.y};
    }
    constexpr Vector2 Point(Vector2 p) const { return origin + Direction(p); }
    /// Applies `inner` first.
    constexpr Affine2 operator*(const Affine2& inner) const {
        return {Direction(inner.xAxis), Direction(inner.yAxis), Point(inner.origin)};
    }

    constexpr float determinant() const { return xAxis.x * yAxis.y - xAxis.y * yAxis.x; }
    /// The upright rectangle around the image of `rect`.
    Rect Bounds(const Rect& rect) const;
    /// The larger of the factors by which it stretches the two axes.
    float scale() const;
    /// Maps everything to zero if this one flattens the plane.
    Affine2 Inverse() const;
};

} // namespace Engine
