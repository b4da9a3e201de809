#pragma once

#include "engine/widgets/drawing/DrawList.h"
#include "engine/widgets/drawing/RoundedShape.h"

#include <optional>

namespace Engine {

/// Adds what one widget shows to a draw list. Coordinates are in the widget's own units.
class Painter {
public:
    /// What applies to everything that is painted. A widget may change it before it paints.
    struct State {
        Affine2 toScreen;
        Rect clip; ///< in pixels
        Color tint;
        std::optional<Color> ink; ///< see `Look::ink`
        float grey = 0;
        float sweep = 1; ///< see `Quad::sweep`
    };

    struct Lettering {
        Typeface typeface;
        std::uint32_t glyph;
        Vector2 pen;
        float size;
        Color color;
        float outline = 0;
    };

    /// `pixelsPerUnit` is the scale of a widget that isn't scaled itself.
    Painter(DrawList& target, float pixelsPerUnit, const State& initial);

    void Box(const Rect& box, float radius, const Gradient& face, const Stroke& border = {});
    void Blur(const Rect& box, float radius, const Shadow& shadow);
    void Glyph(const Lettering& lettering);
    /// Lays the whole picture over `extent`, and shows what lies inside the rounded `box`.
    void Svg(const Picture& picture, const Rect& extent, const Rect& box, float radius);
    /// Hides what is painted from now on outside `area`.
    void Clip(const Rect& area);

    State state;

private:
    /// Returns null if nothing of the quad would be visible.
    Quad* Add(const Rect& area, const Rect& box, const Gradient& face);
    /// Moves a point onto the pixel grid, unless the widget is rotated.
    Vector2 Snapped(Vector2 point) const;
    Rect Snapped(const Rect& box) const;

    DrawList& list;
    float pixel;       // the size of a pixel, in units
    float rasterScale; // pixels per unit for glyphs and pictures
};

} // namespace Engine
