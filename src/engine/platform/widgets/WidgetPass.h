#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/VertexBuffer.h"
#include "engine/platform/widgets/PictureTextures.h"

#include <cstdint>
#include <span>

namespace Engine {

class GlyphAtlas;
struct DrawList;
struct Quad;

/// Draws the widgets over what the framebuffer holds. Only a change of picture ends a batch.
class WidgetPass {
public:
    WidgetPass();

    void Draw(const DrawList& list);

private:
    void Upload(const GlyphAtlas& atlas);
    void DrawBatch(std::span<const Quad> quads) const;

    Gl::Program program;
    Gl::VertexArray array;
    Gl::VertexBuffer instances;
    Gl::Texture glyphs;
    std::uint64_t glyphRevision = 0;
    PictureTextures pictures;
};

} // namespace Engine
