#pragma once

#include "engine/core/math/Color.h"
#include "engine/platform/gl/Program.h"
#include "engine/scene/rendering/ViewVolumes.h"

namespace Engine {

/// The colour in linear light, with the gamma of 2 that the shaders use.
constexpr Vector3 LinearLight(Color color, float intensity = 1) {
    return Vector3{color.r * color.r, color.g * color.g, color.b * color.b} * intensity;
}

// Set a `mat4` that maps the world to the volume's clip space.
void SetProjection(const Gl::Program& program, const char* uniform, const Frustum& view);
void SetProjection(const Gl::Program& program, const char* uniform, const ShadowVolume& volume);

} // namespace Engine
