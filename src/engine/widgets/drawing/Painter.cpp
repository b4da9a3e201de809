/*
 * Turns boxes, shadows, glyphs and pictures into quads of a draw list. A paint method works out
 * its geometry in the widget's units and hands it to `Add`, which drops what lies outside the clip
 * and copies the current state into the quad. The method then fills in what is particular to its
 * kind. A change of `state` therefore affects later quads, not those already added.
 */
#include "engine/widgets/drawing/Painter.h"

#include "engine/core/math/Numbers.h"
#include "engine/widgets/drawing/Picture.h"

#include <cmath>

namespace Engine {
namespace {

/// Rounds a widget's own scale up to a few steps, so that a scale animation doesn't rasterise in every frame.
float RasterStep(float scale) {
    // Without this, a scale of 1.005 would go up a whole step, to 1.41.
    if (std::abs(scale - 1) < 0.01f) return 1;
    // The steps are powers of the square root of 2: 1.2 becomes 1.41, and 0.3 becomes 0.5, the
    // lowest.
    return std::exp2(std::ceil(std::log2(std::max(scale, 0.5f)) * 2) / 2);
}

} // namespace

// `rasterScale` is computed from `pixel`, so it must stay declared after it. Neither follows a
// later change of `state.toScreen`.
Painter::Painter(DrawList& target, float pixelsPerUnit, const State& initial)
    : state(initial), list(target), pixel(1 / initial.toScreen.scale()),
      rasterScale(pixelsPerUnit * RasterStep(1 / (pixel * pixelsPerUnit))) {}

void Painter::Box(const Rect& box, float radius, const Gradient& face, const Stroke& border) {
    if (box.empty() || (face.top.a <= 0 && face.bottom.a <= 0 && border.width <= 0)) return;
    const Rect snapped = Snapped(box);
    Quad* const quad = Add(snapped.Grown(pixel), snapped, face);
    if (!quad) return;
    quad->radius = radius;
    quad->border = border.color * state.tint;
    quad->borderWidth = border.width;
}

void Painter::Blur(const Rect& box, float radius, const Shadow& shadow) {
    if (box.empty() || shadow.color.a <= 0) return;
    const Rect moved = box.Moved({0, -shadow.down});
    Quad* const quad = Add(moved.Grown(shadow.blur + pixel), moved, {shadow.color});
    if (!quad) return;
    quad->radius = radius;
    quad->blur = 2 * shadow.blur;
}

void Painter::Glyph(const Lettering& lettering) {
    // Above the limit of the atlas the glyph is rasterised smaller. Dividing its bitmap by the
    // same scale below keeps its size in units.
    const float scale = std::min(rasterScale, GlyphAtlas::MaxGlyphPixels / lettering.size);
    const int pixels = std::max(1, Truncate(lettering.size * scale + 0.5f));
    const int outline = Truncate(std::ceil(lettering.outline * scale));
    const auto& [bitmap, source] = list.atlas.Find(lettering.typeface, lettering.glyph, pixels, outline);
    if (bitmap.empty()) return;

    const Vector2 pen{lettering.pen.x, Snapped(lettering.pen).y};
    const Rect area =
        Rect{bitmap.left / scale, bitmap.bottom / scale, bitmap.right / scale, bitmap.top / scale}.Moved(pen);
    Quad* const quad = Add(area, area, {lettering.color});
    if (!quad) return;
    quad->kind = Quad::Lettering;
    quad->source = source;
}

void Painter::Svg(const Picture& picture, const Rect& extent, const Rect& box, float radius) {
    const Rect snapped = Snapped(box);
    Quad* const quad = Add(extent.Intersection(snapped), snapped, {Color::White});
    if (!quad) return;
    const auto u = [&](float x) { return (x - extent.left) / extent.width(); };
    const auto v = [&](float y) { return (extent.top - y) / extent.height(); };
    quad->kind = Quad::Pictured;
    quad->radius = radius;
    quad->source = {u(snapped.left), v(snapped.bottom), u(snapped.right), v(snapped.top)};
    // The width at which the picture covers the extent both ways: one of 200 by 100 over an extent
    // of 100 by 100 needs 200.
    const float width = std::max(extent.width(), extent.height() * picture.size.x / picture.size.y);
    list.pictures.push_back({list.quads.size() - 1, &picture, Truncate(std::ceil(width * rasterScale))});
}

// The clip can only shrink. A rotated area clips to its bounds on the screen.
void Painter::Clip(const Rect& area) { state.clip = state.clip.Intersection(state.toScreen.Bounds(area)); }

Quad* Painter::Add(const Rect& area, const Rect& box, const Gradient& face) {
    if (area.empty() || state.toScreen.Bounds(area).Intersection(state.clip).empty()) return nullptr;
    return &list.quads.emplace_back(Quad{
        .toScreen = state.toScreen,
        .grey = state.grey,
        .area = area,
        .box = box,
        .source = {},
        .clip = state.clip,
        .top = face.top * state.tint,
        .bottom = face.bottom * state.tint,
        .sweep = state.sweep});
}

Vector2 Painter::Snapped(Vector2 point) const {
    const Affine2& map = state.toScreen;
    if (map.xAxis.y != 0 || map.yAxis.x != 0) return point;
    const auto snap = [](float v, float scale, float origin) {
        // With scale 2 and origin 0.5, 3.1 lies at pixel 6.7, which rounds to 7 and gives 3.25.
        return (std::rint(v * scale + origin) - origin) / scale;
    };
    return {snap(point.x, map.xAxis.x, map.origin.x), snap(point.y, map.yAxis.y, map.origin.y)};
}

Rect Painter::Snapped(const Rect& box) const {
    // The size is rounded by itself, so that a moving circle stays round.
    const Vector2 corner = Snapped(Vector2{box.left, box.bottom});
    // At one pixel per unit, 0.4 to 10.8 becomes 0 to 10, where rounding both edges would give 11.
    const Vector2 opposite = Snapped(corner + box.size());
    return {corner.x, corner.y, opposite.x, opposite.y};
}

} // namespace Engine
