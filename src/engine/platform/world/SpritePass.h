#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/Texture.h"
#include "engine/platform/gl/VertexBuffer.h"

#include <cstddef>
#include <vector>

namespace Engine {

struct Frustum;
struct SpriteInstance;

/// Draws sprites in one call, with their pictures as the layers of one texture.
class SpritePass {
public:
    SpritePass();

    void Draw(const Frustum& view, const std::vector<SpriteInstance>& sprites);

private:
    void UploadPictures();

    Gl::Program program;
    Gl::VertexArray array;
    Gl::VertexBuffer instances;
    Gl::Texture pictures{GL_TEXTURE_2D_ARRAY};
    std::size_t pictureCount = 0;
};

} // namespace Engine
