#include "engine/platform/world/GradingPass.h"

#include "engine/scene/rendering/Camera.h"

namespace Engine {
namespace {

constexpr const char* GradingVertexShader = R"(
out vec2 source;

void main() {
    source = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(source * 2.0 - 1.0, 0.0, 1.0);
}
)";

constexpr const char* GradingFragmentShader = R"(
in vec2 source;
uniform sampler2D picture;
uniform vec2 softening;
uniform float brightness, contrast, vignette;
out vec4 pixel;

void main() {
    vec3 color = 0.5 * (texture(picture, source + softening).rgb + texture(picture, source - softening).rgb);
    vec2 offCenter = source - 0.5;
    color *= brightness * (1.0 - vignette * 2.0 * dot(offCenter, offCenter));
    pixel = vec4((color - 0.5) * contrast + 0.5, 1.0);
}
)";

} // namespace

GradingPass::GradingPass() : program(GradingVertexShader, GradingFragmentShader) {}

void GradingPass::Draw(const Gl::Texture& picture, const CameraSettings& camera, Vector2 softening) const {
    program.Use();
    program.Set("softening", softening);
    program.Set("brightness", camera.brightness);
    program.Set("contrast", camera.contrast);
    program.Set("vignette", camera.vignette);
    picture.Bind();
    glBindVertexArray(noInputs);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

} // namespace Engine
