#pragma once

#include "engine/platform/gl/Texture.h"

#include <list>

namespace Engine {

struct Picture;

/// The pictures of the widgets, rasterised at the sizes at which they have lately been shown.
class PictureTextures {
public:
    /// A texture that is sharp at `width` pixels across.
    const Gl::Texture& Of(const Picture& picture, int width);
    /// Frees the textures that have long been unused.
    void EndFrame();

private:
    struct Entry {
        const Picture* picture = nullptr;
        int width = 0;
        int idleFrames = 0;
        Gl::Texture texture;
    };

    Entry& Rasterise(const Picture& picture, int width);

    std::list<Entry> entries;
};

} // namespace Engine
