#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/VertexBuffer.h"
#include "engine/platform/widgets/PictureTextures.h"
#include "engine/widgets/drawing/DrawList.h"

#include <array>
#include <cstdint>
#include <vector>

namespace Engine {

/// Draws the widgets over what the framebuffer holds. Every picture is a batch, as are the quads between two.
class WidgetPass {
public:
    WidgetPass();

    void Draw(const DrawList& list);
    /// Whether the list equals the one that was drawn last.
    bool HasDrawn(const DrawList& list) const;

private:
    void Upload(const GlyphAtlas& atlas);
    void DrawBatch(const DrawList& list, std::size_t first, std::size_t end) const;

    std::array<Gl::Program, 4> programs; // by what a batch needs
    Gl::VertexArray array;
    Gl::VertexBuffer instances;
    Gl::Texture glyphs;
    std::uint64_t glyphRevision = 0;
    PictureTextures pictures;
    std::vector<Quad> drawnQuads;
    std::vector<DrawList::PictureUse> drawnPictures;
};

} // namespace Engine
