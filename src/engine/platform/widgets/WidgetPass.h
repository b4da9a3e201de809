#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/gl/VertexBuffer.h"
#include "engine/platform/widgets/PictureTextures.h"
#include "engine/widgets/drawing/DrawList.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

/// Draws the widgets over what the framebuffer holds. Only a change of picture ends a batch.
class WidgetPass {
public:
    WidgetPass();

    void Draw(const DrawList& list);
    /// Whether the list equals the one that was drawn last.
    bool HasDrawn(const DrawList& list) const;

private:
    void Upload(const GlyphAtlas& atlas);
    void DrawBatch(std::span<const Quad> quads) const;

    Gl::Program program;
    Gl::VertexArray array;
    Gl::VertexBuffer instances;
    Gl::Texture glyphs;
    std::uint64_t glyphRevision = 0;
    PictureTextures pictures;
    std::vector<Quad> drawnQuads;
    std::vector<DrawList::PictureUse> drawnPictures;
};

} // namespace Engine
