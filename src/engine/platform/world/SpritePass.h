#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/Texture.h"
#include "engine/platform/gl/VertexBuffer.h"

#include <cstddef>

namespace Engine {

class WorldDrawList;

/// Draws all sprites of the world in one call, with their pictures as the layers of one texture.
class SpritePass {
public:
    SpritePass();

    void Draw(const WorldDrawList& world);

private:
    void UploadPictures();

    Gl::Program program;
    Gl::VertexArray array;
    Gl::VertexBuffer instances;
    Gl::Texture pictures{GL_TEXTURE_2D_ARRAY};
    std::size_t pictureCount = 0;
};

} // namespace Engine
