#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/Texture.h"

namespace Engine {

struct CameraSettings;

/// Stretches a picture over the viewport, with the camera's brightness, contrast and vignette.
class GradingPass {
public:
    GradingPass();

    /// Each pixel blends two samples that lie `softening` to either side, in shares of the picture.
    void Draw(const Gl::Texture& picture, const CameraSettings& camera, Vector2 softening) const;

private:
    Gl::Program program;
    Gl::VertexArray noInputs;
};

} // namespace Engine
