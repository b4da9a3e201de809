/*
 * Draws four corners computed from gl_VertexID with a given fragment shader. Use must come before
 * Draw, which doesn't select the program itself.
 */
#include "engine/platform/world/ScreenPass.h"

namespace Engine {
namespace {

constexpr const char* ScreenVertexShader = R"(
out vec2 source;

void main() {
    source = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(source * 2.0 - 1.0, 0.0, 1.0);
}
)";

} // namespace

ScreenPass::ScreenPass(std::string_view fragmentShader) : program(ScreenVertexShader, fragmentShader) {}

const Gl::Program& ScreenPass::Use() const {
    program.Use();
    return program;
}

void ScreenPass::Draw(const Gl::Texture& picture) const {
    picture.Bind();
    // Has no attributes, but a core profile requires a bound vertex array.
    glBindVertexArray(noInputs);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

} // namespace Engine
