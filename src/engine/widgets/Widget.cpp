/*
 * Computes a widget's size and place from what was set, what its content needs and where its
 * anchors lie. Setters store their value and call Resize, which asks the virtual Measure for the
 * result and notifies listeners if it differs. ApplyAnchors turns the anchored sides into a size,
 * which takes the same path, and then into a position. The functions at the top translate a
 * template's texts into anchors.
 */
#include "engine/widgets/Widget.h"

#include "engine/scene/templates/Describe.h"

#include <stdexcept>

namespace Engine {
namespace {

/// An anchor as a template writes it: "[share%] distance", both measured inwards from the anchor's own side.
template <std::optional<Anchor> Anchors::*Side, bool IsFarSide>
void SetInset(Widget& widget, std::string text) {
    std::optional<Anchor>& anchor = widget.anchors.*Side;
    // An empty text removes the anchor, so the side is free again.
    if (text.empty()) return anchor.reset();
    float share = 0;
    float distance = 0;
    for (const std::string_view word : SplitList(text)) {
        if (word.ends_with('%')) {
            share = Parsed<float>(word.substr(0, word.size() - 1)) / 100;
        } else {
            distance = Parsed<float>(word);
        }
    }
    // Anchors count from the low side, so the far sides are mirrored. "25% 10" gives {0.25, 10} on
    // the left, but {0.75, -10} on the right.
    anchor = IsFarSide ? Anchor{1 - share, -distance} : Anchor{share, distance};
}

// Replaces all four anchors at once; without a value it removes them all.
void SetInsets(Widget& widget, std::optional<float> inset) {
    widget.anchors = inset ? Anchors::Covering({}, *inset) : Anchors{};
}

/// Where the widget's two sides on one axis are to lie, in its parent's space.
struct AnchoredSpan {
    std::optional<float> low;
    std::optional<float> high;

    // Only two anchored sides determine a length. If they cross, it is 0 instead of negative.
    float Length(float unanchored, float limit) const {
        return low && high ? std::clamp(*high - *low, 0.f, limit) : unanchored;
    }
    float Position(float unanchored, float length, float pivot) const {
        // Centres the widget between its sides, as a limit may have made it shorter than the gap.
        // With sides at 0 and 300, a length of 200 and pivot 0, the position is 50 and the widget
        // reaches to 250.
        if (low && high) return (*low + *high) / 2 + (pivot - 0.5f) * length;
        if (low) return *low + pivot * length;
        return high ? *high - (1 - pivot) * length : unanchored;
    }
};

// A target without a widget counts as a point, so an anchor's relative share makes no difference
// there.
Rect RectOfTarget(const SceneObject& target, const Transform& space) {
    if (const auto widget = target.Get<Widget>()) return widget->RectIn(space);
    const Vector3 point = space.InverseTransformPoint(target.transform().position());
    return {point.x, point.y, point.x, point.y};
}

} // namespace

// clang-format off
const FieldTable Widget::fields = Describe<Widget>("Widget")
    .Field("size", &Widget::size)
    .Field("width", &Widget::width)
    .Field("height", &Widget::height)
    .Field("minWidth", &Widget::minWidth)
    .Field("maxWidth", &Widget::maxWidth)
    .Field("color", &Widget::color)
    .Field("alpha", &Widget::alpha)
    .Field("depth", &Widget::depth)
    .Field("grow", &Widget::grow)
    .Field("pivot", &Widget::pivot, {
        {"topLeft", Pivot::TopLeft}, {"top", Pivot::Top}, {"topRight", Pivot::TopRight},
        {"left", Pivot::Left}, {"center", Pivot::Center}, {"right", Pivot::Right},
        {"bottomLeft", Pivot::BottomLeft}, {"bottom", Pivot::Bottom}, {"bottomRight", Pivot::BottomRight}})
    .Field<std::optional<float>>("inset", SetInsets)
    .Field<std::string>("left", SetInset<&Anchors::left, false>)
    .Field<std::string>("right", SetInset<&Anchors::right, true>)
    .Field<std::string>("bottom", SetInset<&Anchors::bottom, false>)
    .Field<std::string>("top", SetInset<&Anchors::top, true>);
// clang-format on

void Widget::onCreate() {
    if (object()->Get<Widget>().get() != this) throw std::logic_error("An object can have only one widget");
}

void Widget::size(Vector2 v) {
    // Anchors and layouts compute sizes anew in every frame, with rounding errors.
    constexpr float Tolerance = 0.01f;
    // Compares with the size that was set, not the measured one. Going from 100 to 100.004 is
    // dropped; otherwise such noise could raise onResized in each frame and keep
    // WidgetTree::LayOut from settling.
    if (std::abs(v.x - given.x) < Tolerance && std::abs(v.y - given.y) < Tolerance) return;
    given = v;
    Resize();
}

void Widget::maxWidth(float v) {
    widthLimit = v;
    Resize();
}

void Widget::minWidth(float v) {
    leastWidth = v;
    Resize();
}

// Only matters on a side whose given size is 0, but is kept in any case for when that changes.
void Widget::contentSize(Vector2 v) {
    if (std::exchange(content, v) != v) Resize();
}

// The pivot is the origin. A size of 200x100 with the pivot at the top left reaches from (0, -100)
// to (200, 0).
Rect Widget::rect() const {
    const Vector2 corner = -Vector2::Scale(ownSize, pivot);
    return {corner.x, corner.y, corner.x + ownSize.x, corner.y + ownSize.y};
}

Rect Widget::RectIn(const Transform& space) const {
    if (&space == &transform()) return rect();
    return Affine2::Between(transform(), space).Bounds(rect());
}

// The new size is stored before the listeners are told, so they can already read it.
void Widget::Resize() {
    const Vector2 measured = Measure();
    if (std::exchange(ownSize, measured) != measured) onResized.Raise();
}

// A width that was set is taken as it is, beyond the limits too; these bound only the content's
// width.
Vector2 Widget::Measure() {
    return {given.x > 0 ? given.x : Bounded(content.x), given.y > 0 ? given.y : content.y};
}

// The upper limit wins if the two contradict each other: at least 200 and at most 100 gives 100.
float Widget::Bounded(float contentWidth) const {
    return std::min(std::max(contentWidth, leastWidth), widthLimit);
}

void Widget::UpdateAnchors() {
    Handle<Widget> enclosing;
    // Takes the nearest widget above, however many plain objects lie between.
    for (auto above = object()->parent(); above && !enclosing; above = above->parent()) {
        enclosing = above->Get<Widget>();
    }
    ApplyAnchors(enclosing.get());
}

void Widget::ApplyAnchors(const Widget* enclosing) {
    if (!anchors.any()) return;
    // The sides are computed in the parent's space, where localPosition counts, so an anchored
    // widget needs a parent.
    const Transform& space = *transform().parent();
    // A side counts as free if it has no anchor, or neither a target nor an enclosing widget. On a
    // target from -100 to 100, a relative 1 and an absolute -20 give 80.
    const auto line = [&](const std::optional<Anchor>& anchor, float Vector2::*axis) -> std::optional<float> {
        if (!anchor || (!anchor->target && !enclosing)) return std::nullopt;
        const Rect target = anchor->target ? RectOfTarget(*anchor->target, space) : enclosing->RectIn(space);
        return target.At({anchor->relative, anchor->relative}).*axis + anchor->absolute;
    };
    const AnchoredSpan x{line(anchors.left, &Vector2::x), line(anchors.right, &Vector2::x)};
    const AnchoredSpan y{line(anchors.bottom, &Vector2::y), line(anchors.top, &Vector2::y)};

    // The size must come first: Measure may settle on another one than asked for, and the position
    // is computed from the result. An axis without two anchored sides gets its given size back and
    // stays as it is.
    size({x.Length(given.x, widthLimit), y.Length(given.y, Unlimited)});
    const Vector3 at = transform().localPosition();
    const Vector3 anchored{x.Position(at.x, width(), pivot.x), y.Position(at.y, height(), pivot.y), at.z};
    if (anchored != at) transform().localPosition(anchored);
}

} // namespace Engine
