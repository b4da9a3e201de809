#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Handlers.h"
#include "engine/widgets/drawing/Geometry.h"
#include "engine/widgets/drawing/RoundedShape.h"
#include "engine/widgets/layout/Anchors.h"

#include <limits>

namespace Engine {

class Painter;
class Panel;

/// The point of a widget that lies at its object's position.
namespace Pivot {
inline constexpr Vector2 TopLeft{0, 1}, Top{0.5f, 1}, TopRight{1, 1};
inline constexpr Vector2 Left{0, 0.5f}, Center{0.5f, 0.5f}, Right{1, 0.5f};
inline constexpr Vector2 BottomLeft{0, 0}, Bottom{0.5f, 0}, BottomRight{1, 0};
} // namespace Pivot

/// A rectangle of the user interface, below the UIRoot. An object has at most one. This base class shows
/// nothing, and serves to group, lay out and fade others. See docs/widgets.md.
class Widget : public Component {
public:
    static constexpr float Unlimited = std::numeric_limits<float>::infinity();
    static const FieldTable fields;

    /// A side that is set to 0 takes the size of the content: a label's text, or the children of a layout.
    Vector2 size() const { return ownSize; }
    void size(Vector2 v);
    float width() const { return ownSize.x; }
    void width(float v) { size({v, given.y}); }
    float height() const { return ownSize.y; }
    void height(float v) { size({given.x, v}); }
    /// Limits a width that comes from the content or from anchors. A label wraps there.
    float maxWidth() const { return widthLimit; }
    void maxWidth(float v);
    /// The least width that the content can give.
    void minWidth(float v);
    /// In the object's own space.
    Rect rect() const;
    /// The upright rectangle around the widget, in the space of another object.
    Rect RectIn(const Transform& space) const;

    /// The alpha of `color`. It applies to the descendants too, unlike the other channels.
    float alpha() const { return color.a; }
    void alpha(float v) { color.a = v; }

    /// Applies the anchors at once. This also happens in every frame, before drawing.
    void UpdateAnchors();

    Color color;
    /// Widgets are drawn by the depth of their panel, then by this, then in tree order.
    int depth = 0;
    Vector2 pivot = Pivot::Center;
    Anchors anchors;
    float grow = 0; ///< its share of the spare room in a Row or Column
    Look look;      ///< set by the Button or Toggle on the object
    Handlers<> onResized;

    // For layouts.

    /// The size that was set; 0 where the content decides.
    Vector2 givenSize() const { return given; }
    void contentSize(Vector2 v);
    /// The width that the widget would take if it had all the room it wants.
    virtual float naturalWidth() const { return width(); }
    /// Whether `room` has any effect.
    virtual bool canSqueeze() const { return false; }
    /// Tells the widget how much width is left for it.
    virtual void room(float) {}

protected:
    void onCreate() override;
    bool needsFrames() const override { return false; }

    /// Calls `Measure`, and notifies `onResized` if the size has changed.
    void Resize();
    virtual Vector2 Measure();
    float Bounded(float contentWidth) const;

private:
    friend class WidgetTree;

    virtual void Draw(Painter&) const {}
    /// Whether the widget has a background of its own, at which an inherited `Look::ink` ends.
    virtual bool hasFace() const { return false; }
    virtual const Panel* asPanel() const { return nullptr; }
    void ApplyAnchors(const Widget* enclosing);

    Vector2 given;
    Vector2 content;
    Vector2 ownSize;
    float leastWidth = 0;
    float widthLimit = Unlimited;
};

} // namespace Engine
