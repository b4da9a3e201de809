#pragma once

#include "engine/platform/world/ScreenPass.h"

namespace Engine {

struct CameraSettings;

/// Stretches a picture over the viewport, with the camera's vignette.
class GradingPass {
public:
    GradingPass();

    /// Each pixel blends two samples that lie `softening` to either side, in shares of the picture.
    void Draw(const Gl::Texture& picture, const CameraSettings& camera, Vector2 softening) const;

private:
    ScreenPass pass;
};

} // namespace Engine
