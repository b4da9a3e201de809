#pragma once

#include "engine/core/math/Color.h"
#include "engine/widgets/drawing/Geometry.h"
#include "engine/widgets/drawing/GlyphAtlas.h"

#include <cstddef>
#include <vector>

namespace Engine {

struct Picture;

/// One rectangle to draw. It consists of floats only, so that a renderer uploads it as it is.
struct Quad {
    static constexpr float Solid = 0;     ///< a rounded rectangle with gradient and border
    static constexpr float Lettering = 1; ///< the coverage in the glyph atlas, coloured with the gradient
    static constexpr float Pictured = 2;  ///< a picture, tinted with the gradient and cut to the rounded box

    Affine2 toScreen; ///< from the units of `area` and `box` to pixels, counted from the bottom left
    float kind = Solid;
    float grey = 0; ///< 1 removes all saturation
    Rect area;      ///< what is covered
    Rect box;       ///< what the outline, the gradient and `source` are laid over
    Rect source;    ///< the texture coordinates of `box`; v counts from the top row
    Rect clip;      ///< in pixels
    Color top = Color::Clear;
    Color bottom = Color::Clear;
    Color border = Color::Clear;
    float radius = 0;
    float borderWidth = 0;
    float blur = 0;  ///< the width of the soft edge
    float sweep = 1; ///< the share of a turn that is shown, clockwise from the top; negative: anticlockwise
};

/// Everything that the widgets show in one frame, back to front.
struct DrawList {
    struct PictureUse {
        std::size_t quad; ///< its index in `quads`
        const Picture* picture;
        int width; ///< the number of pixels across at which the whole picture is sharp
    };

    Vector2 screenSize;
    std::vector<Quad> quads;
    std::vector<PictureUse> pictures; ///< one for each `Quad::Pictured`, in order
    GlyphAtlas atlas;
};

} // namespace Engine
