#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/Texture.h"

#include <string_view>

namespace Engine {

/// Fills the viewport with what a fragment shader makes of a picture. The shader gets `source`, its place
/// from 0 to 1, and the sampler `picture`.
class ScreenPass {
public:
    explicit ScreenPass(std::string_view fragmentShader);

    /// Puts the program into use, to set its uniforms and draw.
    const Gl::Program& Use() const;
    void Draw(const Gl::Texture& picture) const;

private:
    Gl::Program program;
    Gl::VertexArray noInputs;
};

} // namespace Engine
