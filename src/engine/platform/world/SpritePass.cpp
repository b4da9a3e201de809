/*
 * Draws camera-facing or free-standing quads in a single instanced call, one quad per
 * SpriteInstance, with each picture as a layer of an array texture. Draw binds the texture,
 * rebuilds its layers through UploadPictures when the number of loaded pictures has changed, then
 * sends the instances and draws with blending. It relies on the caller to have blending and the
 * depth test on.
 */
#include "engine/platform/world/SpritePass.h"

#include "engine/platform/Bitmap.h"
#include "engine/platform/world/Uniforms.h"
#include "engine/scene/rendering/WorldDrawList.h"

#include <algorithm>
#include <cstdint>
#include <vector>

namespace Engine {
namespace {

constexpr int SpritePixels = 128;

// The four vertices have no buffer of their own: gl_VertexID 0 to 3 gives the corners (0,0),
// (1,0), (0,1) and (1,1). Corner y 0 lies at +0.5 up, so the first row of a picture is at the top
// of its sprite.
constexpr const char* SpriteVertexShader = R"(
layout(location = 0) in vec3 center;
layout(location = 1) in vec3 right;
layout(location = 2) in vec3 up;
layout(location = 3) in vec4 color;
layout(location = 4) in vec2 pictureAndCover;
uniform mat4 worldToClip;
out vec3 source;
flat out vec4 tint;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    source = vec3(corner, pictureAndCover.x);
    tint = vec4(color.rgb, pictureAndCover.y) * color.a;
    gl_Position = worldToClip * vec4(center + right * (corner.x - 0.5) + up * (0.5 - corner.y), 1.0);
}
)";

constexpr const char* SpriteFragmentShader = R"(
in vec3 source;
flat in vec4 tint;
uniform mediump sampler2DArray pictures;
out vec4 pixel;

void main() { pixel = texture(pictures, source) * tint; }
)";

} // namespace

// The sizes {3, 3, 3, 4, 2} have to match the shader's inputs at locations 0 to 4, in order.
SpritePass::SpritePass()
    : program(SpriteVertexShader, SpriteFragmentShader),
      instances(array, Gl::VertexBuffer::Step::PerInstance, 0, {3, 3, 3, 4, 2}) {
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

void SpritePass::Draw(const Frustum& view, const std::vector<SpriteInstance>& sprites) {
    if (sprites.empty()) return;
    // Bound before the upload, because UploadPictures writes to whichever array texture is bound.
    pictures.Bind();
    if (pictureCount != SpritePicture::Loaded().size()) UploadPictures();

    program.Use();
    SetProjection(program, "worldToClip", view);
    instances.Upload(sprites);
    glBindVertexArray(array);
    glDisable(GL_CULL_FACE);
    // Sprites are tested against the depth buffer but don't write to it, so they can't cut holes
    // in each other. Writing is turned on again below, since glClear also obeys this mask.
    glDepthMask(GL_FALSE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); // premultiplied, so that a sprite without cover is additive
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(sprites.size()));
    glDepthMask(GL_TRUE);
}

void SpritePass::UploadPictures() {
    pictureCount = SpritePicture::Loaded().size();
    // Zeros make the border around a smaller picture transparent: one of 100 by 60 is placed at
    // (14, 34) in its layer.
    const std::vector<std::uint8_t> clear(pictureCount * SpritePixels * SpritePixels * 4);
    glTexImage3D(
        GL_TEXTURE_2D_ARRAY,
        0,
        GL_RGBA8,
        SpritePixels,
        SpritePixels,
        static_cast<GLsizei>(pictureCount),
        0,
        GL_RGBA,
        GL_UNSIGNED_BYTE,
        clear.data());

    GLint layer = 0;
    for (const std::string& svg : SpritePicture::Loaded()) {
        const Bitmap bitmap = Bitmap::FromSvg(svg, {SpritePixels, SpritePixels});
        const int width = std::min(bitmap.size.width, SpritePixels);
        const int height = std::min(bitmap.size.height, SpritePixels);
        glTexSubImage3D(
            GL_TEXTURE_2D_ARRAY,
            0,
            (SpritePixels - width) / 2,
            (SpritePixels - height) / 2,
            layer++,
            width,
            height,
            1,
            GL_RGBA,
            GL_UNSIGNED_BYTE,
            bitmap.rgba.data());
    }
    // Has to follow the last layer, as the smaller levels are computed from level 0.
    glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
}

} // namespace Engine
