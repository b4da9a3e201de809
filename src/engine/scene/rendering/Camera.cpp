/*
 * Chooses the camera to draw and converts points between the world, the viewport and the screen.
 * The conversions all rest on `spread`, which gives the half size of the view at distance 1;
 * multiplied by twice the depth, it gives the full size there. Screen points pass through viewport
 * points in both directions.
 */
#include "engine/scene/rendering/Camera.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/Input.h"
#include "engine/scene/templates/Describe.h"

#include <algorithm>
#include <cmath>

namespace Engine {

const FieldTable Camera::fields = Describe<Camera>("Camera")
                                      .Field("fieldOfView", &Camera::fieldOfView)
                                      .Field("nearClip", &Camera::nearClip)
                                      .Field("farClip", &Camera::farClip)
                                      .Field("cullingMask", &Camera::cullingMask)
                                      .Field("vignette", &Camera::vignette)
                                      .Field("depth", &Camera::depth);

Handle<Camera> Camera::Main() {
    // The check comes first because the maximum of an empty range is undefined. Among equal
    // depths, the first listed camera wins.
    return All().empty() ? nullptr : std::ranges::max(All(), {}, &Camera::depth);
}

void Camera::CopyFrom(const Camera& other) {
    // The cast limits the copy to the shared settings, so this camera keeps its own depth, shader
    // and events.
    static_cast<CameraSettings&>(*this) = other;
    transform().position(other.transform().position());
    transform().rotation(other.transform().rotation());
}

Vector2 Camera::spread() const {
    const Vector2 screen = Input::Current().screenSize;
    // At 60 degrees on a 16:9 screen this is about (1.03, 0.58). The screen's height must not be
    // zero.
    return screen / screen.y * std::tan(Mathf::Radians(fieldOfView / 2));
}

Vector3 Camera::WorldToViewportPoint(Vector3 point) const {
    const Vector3 local = transform().InverseTransformDirection(point - transform().position());
    if (local.z == 0) return {};
    // Behind the camera, z and the extent are negative and the point comes out mirrored, so
    // callers have to check the sign of z.
    const Vector2 extent = spread() * 2 * local.z;
    return {0.5f + local.x / extent.x, 0.5f + local.y / extent.y, local.z};
}

Vector3 Camera::ViewportToWorldPoint(Vector3 point) const {
    const Vector2 extent = spread() * 2 * point.z;
    const Vector3 local{(point.x - 0.5f) * extent.x, (point.y - 0.5f) * extent.y, point.z};
    return transform().position() + transform().TransformDirection(local);
}

Vector3 Camera::WorldToScreenPoint(Vector3 point) const {
    const Vector2 screen = Input::Current().screenSize;
    return Vector3::Scale(WorldToViewportPoint(point), {screen.x, screen.y, 1});
}

Vector3 Camera::ScreenToWorldPoint(Vector3 point) const {
    const Vector2 screen = Input::Current().screenSize;
    return ViewportToWorldPoint({point.x / screen.x, point.y / screen.y, point.z});
}

Ray Camera::ScreenPointToRay(Vector2 point) const {
    const Vector3 start = ScreenToWorldPoint({point.x, point.y, nearClip});
    // Both points lie under the same pixel, so their difference is the line of sight. This needs a
    // far plane beyond the near one.
    return {start, (ScreenToWorldPoint({point.x, point.y, farClip}) - start).Normalized()};
}

} // namespace Engine
