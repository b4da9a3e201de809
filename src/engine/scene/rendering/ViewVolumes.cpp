/*
 * Works out what a camera sees and which column of the world its shadow map covers. The shadow
 * volume is built around the frustum's focus, so the frustum must come first.
 */
#include "engine/scene/rendering/ViewVolumes.h"

#include "engine/scene/rendering/Camera.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

/// How far ahead the view meets the ground. A camera that hardly looks down focuses on a point nearby.
float FocusDistance(const Affine& viewToWorld) {
    // At height 12 and a dip of 0.6 the focus lies 20 ahead; a dip below 0.2 counts as 0.2, which
    // also avoids dividing by zero.
    constexpr float LeastDip = 0.2f;
    constexpr float Near = 8;
    return std::max(viewToWorld.origin.y / std::max(-viewToWorld.z.y, LeastDip), Near);
}

} // namespace

Frustum Frustum::Of(const Camera& camera) {
    Frustum view;
    view.viewToWorld = Affine::Of(camera.transform().position(), camera.transform().rotation(), Vector3::One);
    view.worldToView = view.viewToWorld.Inverse();
    view.spread = camera.spread();
    // With a spread of 0.75, a side pushed out by 1 moves 1.25 along its axis.
    view.slack = {std::hypot(1.f, view.spread.x), std::hypot(1.f, view.spread.y)};
    view.nearClip = camera.nearClip;
    view.farClip = camera.farClip;

    const float distance = FocusDistance(view.viewToWorld);
    // A flat view stretches over the ground; the limit of 0.5 lets it at most double the vertical
    // reach.
    const float slant = std::max(-view.viewToWorld.z.y, 0.5f);
    view.focus = view.viewToWorld.MapPoint({0, 0, distance});
    view.focusRadius = distance * std::hypot(view.spread.x, view.spread.y / slant);
    return view;
}

bool Frustum::Touches(Vector3 center, float radius) const {
    const Vector3 local = worldToView.MapPoint(center);
    return std::abs(local.x) <= local.z * spread.x + radius * slack.x &&
        std::abs(local.y) <= local.z * spread.y + radius * slack.y && local.z + radius >= nearClip &&
        local.z - radius <= farClip;
}

// The width grows in steps and the centre moves by whole texels, so that the edges of shadows don't crawl.
ShadowVolume ShadowVolume::Around(const Frustum& view, Quaternion lightRotation) {
    constexpr float WidthStep = 4;
    ShadowVolume volume;
    // A radius of 20 becomes 21 with its margin, then 24. The texel size below depends on this
    // width.
    volume.halfWidth = (std::floor(view.focusRadius * 1.05f / WidthStep) + 1) * WidthStep;
    volume.worldToLight = Affine::Of({}, lightRotation.Inverse(), Vector3::One);

    const auto snap = [texel = volume.texelSize()](float v) { return std::round(v / texel) * texel; };
    const Vector3 center = volume.worldToLight.MapPoint(view.focus);
    // Moves the focus to within half a texel of the middle; depth needs no snapping.
    volume.worldToLight.origin = -Vector3{snap(center.x), snap(center.y), center.z};
    return volume;
}

bool ShadowVolume::Touches(Vector3 center, float radius) const {
    const Vector3 local = worldToLight.MapPoint(center).Abs();
    return std::max(local.x, local.y) <= halfWidth + radius;
}

} // namespace Engine
