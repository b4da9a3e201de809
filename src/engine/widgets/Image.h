#pragma once

#include "engine/widgets/Widget.h"
#include "engine/widgets/drawing/Sprite.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Engine {

struct Picture;

/// How a picture is fitted into a rectangle of other proportions.
enum class PictureFit { Contain, Cover, Stretch };
/// Where a partly filled image begins.
enum class FillKind { FromLeft, FromRight, FromBottom, FromTop, Clockwise, Anticlockwise };
enum class Flip { None, Horizontal, Vertical, Both };

/// Shows a sprite, tinted with the widget's colour.
class Image final : public Widget {
public:
    static const FieldTable fields;

    const Sprite& sprite() const { return shown; }
    void sprite(Sprite v);
    /// Also gives a picture the colour, which otherwise only an icon takes. It should be drawn in white.
    void tintedSprite(const Sprite& v);
    // These change one part of the sprite.
    RoundedShape& shape() { return shown.shape; }
    void picture(std::string path);
    void icon(std::string name);
    void iconColor(Color v) { shown.iconColor = v; }
    /// Whether the sprite names a picture or an icon that doesn't exist.
    bool isIncomplete() const;

    /// The share that is shown, from 0 to 1.
    float fillAmount = 1;
    FillKind fillKind = FillKind::FromLeft;
    Flip flip = Flip::None;
    bool isGrey = false;

    PictureFit fit = PictureFit::Contain;
    std::optional<Rect>
        crop; ///< the part of the picture that is fitted, in its own coordinates, y pointing down

    float iconSize = 0;  ///< 0 is as large as the widget
    float iconGlow = 0;  ///< the alpha of a soft light behind the icon, in its colour
    Stroke iconShadow{}; ///< a copy of the icon, moved down by the stroke's width

private:
    void Draw(Painter& painter) const override;
    bool hasFace() const override { return shown.shape.face != Gradient{}; }

    void ApplyFlip(Painter& painter) const;
    /// Returns the rectangle of the shape.
    Rect ApplyFill(Painter& painter) const;
    Rect DrawBase(Painter& painter, const Rect& box) const;
    void DrawFace(Painter& painter, const Rect& face) const;
    Rect PictureExtent(const Rect& box) const;
    void DrawIcon(Painter& painter, const Rect& face) const;

    Sprite shown;
    const Picture* svg = nullptr;
    std::optional<std::uint32_t> glyph;
};

} // namespace Engine
