#pragma once

#include "engine/core/Event.h"
#include "engine/core/NotCloned.h"
#include "engine/core/math/Ray.h"
#include "engine/core/math/Vector2.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Listed.h"

namespace Engine {

/// How solids are drawn.
enum class SolidShader {
    Lit,
    Plain, ///< in their own colours, with neither lights nor shadows
};

struct CameraSettings {
    float fieldOfView = 60; ///< vertical, in degrees
    float nearClip = 0.5f;
    float farClip = 300;
    LayerMask cullingMask = LayerMask::All;
    float vignette = 0; ///< from 0 to 1: how much the corners are darkened
};

/// Shows the world along its object's `forward`, on the whole screen and behind the widgets.
///
/// Screen points are in pixels and viewport points from 0 to 1, both from the bottom left. Their z is the
/// distance in front of the camera.
class Camera final : public Listed<Camera>, public CameraSettings {
public:
    static const FieldTable fields;

    /// The camera that is drawn: of the working ones, that with the greatest `depth`. Missing if none works.
    static Handle<Camera> Main();

    /// Takes the other camera's settings and its placement in the world.
    void CopyFrom(const Camera& other);

    /// The tangents of half the horizontal and half the vertical field of view.
    Vector2 spread() const;
    Vector3 WorldToViewportPoint(Vector3 point) const;
    Vector3 ViewportToWorldPoint(Vector3 point) const;
    Vector3 WorldToScreenPoint(Vector3 point) const;
    Vector3 ScreenToWorldPoint(Vector3 point) const;
    /// Starts on the near plane.
    Ray ScreenPointToRay(Vector2 point) const;

    int depth = 0;
    SolidShader shader = SolidShader::Lit; ///< for all that this camera shows
    NotCloned<Event<>> beforeCulling;
    NotCloned<Event<>> afterDrawing;
};

} // namespace Engine
