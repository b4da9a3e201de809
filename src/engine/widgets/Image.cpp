#include "engine/widgets/Image.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/drawing/Painter.h"
#include "engine/widgets/drawing/Picture.h"

namespace Engine {
namespace {

void SetRadius(Image& image, std::string text) {
    image.shape().radius = text == "round" ? RoundedShape::Round : Parsed<float>(text);
}

void SetIcon(Image& image, std::string text) {
    const Sprite sprite = Parsed<Sprite>(text);
    image.icon(sprite.icon);
    if (text != sprite.icon) image.iconColor(sprite.iconColor);
}

void SetCrop(Image& image, std::vector<float> v) {
    if (v.size() != 4) throw std::runtime_error("expected x, y, width and height");
    image.crop = Rect{v[0], v[1], v[0] + v[2], v[1] + v[3]};
}

Rect FilledPart(Rect rect, FillKind kind, float amount) {
    const Vector2 missing = rect.size() * (1 - amount);
    if (kind == FillKind::FromLeft) rect.right -= missing.x;
    if (kind == FillKind::FromRight) rect.left += missing.x;
    if (kind == FillKind::FromBottom) rect.top -= missing.y;
    if (kind == FillKind::FromTop) rect.bottom += missing.y;
    return rect;
}

} // namespace

// clang-format off
const FieldTable Image::fields = Describe<Image>("Image")
    .Extends(Widget::fields)
    .Field<Gradient>("face", [](Image& image, Gradient v) { image.shape().face = v; })
    .Field<Stroke>("border", [](Image& image, Stroke v) { image.shape().border = v; })
    .Field<Shadow>("shadow", [](Image& image, Shadow v) { image.shape().shadow = v; })
    .Field<Stroke>("lip", [](Image& image, Stroke v) { image.shape().lip = v; })
    .Field<std::string>("radius", SetRadius)
    .Field<Sprite>("picture", [](Image& image, Sprite v) { image.picture(v.picture); })
    .Field("fit", &Image::fit, {
        {"contain", PictureFit::Contain}, {"cover", PictureFit::Cover}, {"stretch", PictureFit::Stretch}})
    .Field<std::vector<float>>("crop", SetCrop)
    .Field<std::string>("icon", SetIcon)
    .Field("iconColor", &Image::iconColor)
    .Field("iconSize", &Image::iconSize)
    .Field("iconGlow", &Image::iconGlow)
    .Field("iconShadow", &Image::iconShadow)
    .Field("fillAmount", &Image::fillAmount)
    .Field("fillKind", &Image::fillKind, {
        {"fromLeft", FillKind::FromLeft}, {"fromRight", FillKind::FromRight},
        {"fromBottom", FillKind::FromBottom}, {"fromTop", FillKind::FromTop},
        {"clockwise", FillKind::Clockwise}, {"anticlockwise", FillKind::Anticlockwise}})
    .Field("flip", &Image::flip, {
        {"none", Flip::None}, {"horizontal", Flip::Horizontal}, {"vertical", Flip::Vertical}, {"both", Flip::Both}})
    .Field("isGrey", &Image::isGrey);
// clang-format on

void Image::sprite(Sprite v) {
    shown = v;
    picture(std::move(v.picture));
    icon(std::move(v.icon));
}

void Image::tintedSprite(const Sprite& v) {
    sprite(v);
    color = v.picture.empty() ? Color::White : v.iconColor;
}

void Image::picture(std::string path) {
    svg = path.empty() ? nullptr : Picture::Find(path);
    shown.picture = std::move(path);
}

void Image::icon(std::string name) {
    glyph = name.empty() ? std::nullopt : Font::IconGlyph(name);
    shown.icon = std::move(name);
}

bool Image::isIncomplete() const {
    return (!svg && !shown.picture.empty()) || (!glyph && !shown.icon.empty());
}

void Image::Draw(Painter& painter) const {
    if (fillAmount <= 0) return;
    const bool isInked = painter.state.ink && glyph && !hasFace();
    if (!isInked) painter.state.tint = painter.state.tint * color.WithAlpha(1);
    painter.state.grey = isGrey;
    if (flip != Flip::None) ApplyFlip(painter);

    const Rect face = DrawBase(painter, fillAmount < 1 ? ApplyFill(painter) : rect());
    DrawFace(painter, face);
    if (glyph) DrawIcon(painter, face);
}

void Image::ApplyFlip(Painter& painter) const {
    const float x = flip == Flip::Vertical ? 1 : -1;
    const float y = flip == Flip::Horizontal ? 1 : -1;
    const Affine2 mirror{{x, 0}, {0, y}, Vector2::Scale(rect().center(), {1 - x, 1 - y})};
    painter.state.toScreen = painter.state.toScreen * mirror;
}

Rect Image::ApplyFill(Painter& painter) const {
    if (fillKind == FillKind::Clockwise) painter.state.sweep = fillAmount;
    if (fillKind == FillKind::Anticlockwise) painter.state.sweep = -fillAmount;
    const Rect part = FilledPart(rect(), fillKind, fillAmount);
    // A bare shape is made shorter and so keeps its round end; anything else is cut off.
    if (!svg && !glyph) return part;
    painter.Clip(part);
    return rect();
}

/// Draws the shadow and the lip, and returns the rectangle of the face above them.
Rect Image::DrawBase(Painter& painter, const Rect& box) const {
    const RoundedShape& shape = shown.shape;
    const Rect face{box.left, box.bottom + shape.lip.width, box.right, box.top};
    if (look.face) return face;
    painter.Blur(box, shape.radius, shape.shadow);
    const float lip = shape.lip.width * (1 - look.pressure);
    if (lip > 0) painter.Box(face.Moved({0, -lip}), shape.radius, {shape.lip.color});
    return face;
}

void Image::DrawFace(Painter& painter, const Rect& face) const {
    const Gradient resting = look.face.value_or(shown.shape.face);
    const Gradient gradient{
        Mathf::Lerp(resting.top, resting.bottom, look.pressure),
        Mathf::Lerp(resting.bottom, resting.top, look.pressure)};
    const Stroke border = look.border.value_or(shown.shape.border);
    const float radius = shown.shape.radius;
    painter.Box(face, radius, gradient, border);
    if (!svg) return;
    const Rect inside = face.Grown(-border.width);
    painter.Svg(*svg, PictureExtent(inside), inside, std::max(0.f, radius - border.width));
}

Rect Image::PictureExtent(const Rect& box) const {
    const Rect part = crop.value_or(Rect{0, 0, svg->size.x, svg->size.y});
    Vector2 scale{box.width() / part.width(), box.height() / part.height()};
    if (fit != PictureFit::Stretch) {
        scale.x = scale.y =
            fit == PictureFit::Cover ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y);
    }
    const Vector2 toMiddle = Vector2::Scale(svg->size / 2 - part.center(), {scale.x, -scale.y});
    return Rect::Around(box.center() + toMiddle, Vector2::Scale(svg->size, scale));
}

void Image::DrawIcon(Painter& painter, const Rect& face) const {
    const float side = iconSize > 0 ? iconSize : std::min(face.width(), face.height());
    const Color ink = painter.state.ink.value_or(shown.iconColor);
    const Rect light = Rect::Around(face.center(), Vector2{side, side});
    painter.Blur(light, RoundedShape::Round, {0, side * 0.45f, ink.WithAlpha(iconGlow)});

    const Vector2 pen = face.center() - Vector2{0.5f, Font::Of(Typeface::Icons).middle()} * side;
    if (iconShadow.width > 0) {
        painter.Glyph({Typeface::Icons, *glyph, pen - Vector2{0, iconShadow.width}, side, iconShadow.color});
    }
    painter.Glyph({Typeface::Icons, *glyph, pen, side, ink});
}

} // namespace Engine
