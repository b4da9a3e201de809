/*
 * Builds the matrices that take world positions to clip space, for a perspective view or for the
 * box of a shadow. Both overloads of SetProjection make a left-handed projection with OpenGL's
 * depth range of -1 to 1, and SetMatrix combines it with the view and uploads it.
 */
#include "engine/platform/world/Uniforms.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/mat4x4.hpp>

namespace Engine {
namespace {

void SetMatrix(GLint location, const glm::mat4& projection, const Affine& view) {
    const auto column = [](Vector3 v, float w) { return glm::vec4(v.x, v.y, v.z, w); };
    // The axes get w 0 and the origin w 1, so only the origin translates. The view is on the right
    // and so is applied first.
    const glm::mat4 product = projection *
        glm::mat4(column(view.x, 0), column(view.y, 0), column(view.z, 0), column(view.origin, 1));
    glUniformMatrix4fv(location, 1, GL_FALSE, &product[0][0]);
}

} // namespace

void SetProjection(const Gl::Program& program, const char* uniform, const Frustum& view) {
    // Half the size of the near plane: a spread of 0.5 at a near distance of 0.2 gives 0.1.
    const auto [x, y] = view.spread * view.nearClip;
    SetMatrix(
        program.Location(uniform),
        glm::frustumLH_NO(-x, x, -y, y, view.nearClip, view.farClip),
        view.worldToView);
}

void SetProjection(const Gl::Program& program, const char* uniform, const ShadowVolume& volume) {
    const float side = volume.halfWidth;
    const float depth = ShadowVolume::HalfDepth;
    SetMatrix(
        program.Location(uniform),
        glm::orthoLH_NO(-side, side, -side, side, -depth, depth),
        volume.worldToLight);
}

} // namespace Engine
