/*
 * Draws a picture through one full-viewport shader, which averages two shifted samples and darkens
 * towards the edges.
 */
#include "engine/platform/world/GradingPass.h"

#include "engine/scene/rendering/Camera.h"

namespace Engine {
namespace {

// At a corner, `offCenter` has a squared length of 0.5, so the darkening there equals `vignette`:
// 0.3 leaves 70 percent.
constexpr const char* GradingShader = R"(
in vec2 source;
uniform sampler2D picture;
uniform vec2 softening;
uniform float vignette;
out vec4 pixel;

void main() {
    vec3 color = 0.5 * (texture(picture, source + softening).rgb + texture(picture, source - softening).rgb);
    vec2 offCenter = source - 0.5;
    pixel = vec4(color * (1.0 - vignette * 2.0 * dot(offCenter, offCenter)), 1.0);
}
)";

} // namespace

GradingPass::GradingPass() : pass(GradingShader) {}

void GradingPass::Draw(const Gl::Texture& picture, const CameraSettings& camera, Vector2 softening) const {
    const Gl::Program& program = pass.Use();
    program.Set("softening", softening);
    program.Set("vignette", camera.vignette);
    pass.Draw(picture);
}

} // namespace Engine
