#pragma once

#include "engine/platform/world/ScreenPass.h"
#include "engine/platform/world/WorldTarget.h"

#include <array>
#include <map>
#include <optional>
#include <string>

namespace Engine {

class Camera;

/// Applies the CameraImageEffects. Without any, it costs nothing.
class ImageEffects {
public:
    /// Returns the picture after all working effects of the camera, which may be `picture` itself.
    const Gl::Texture& Apply(const Camera& camera, const Gl::Texture& picture, PixelSize size);

private:
    std::map<std::string, ScreenPass> passes; // by shader
    std::array<std::optional<WorldTarget>, 2> targets;
};

} // namespace Engine
