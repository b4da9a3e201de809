/*
 * Flattens the active objects into a list and lays out, projects, draws and hit-tests them from
 * it. Gather must run first; Project must follow it before Draw or HitAt, and must be repeated
 * when the layout has moved anything. Parents stand before their children in the list, so one walk
 * forwards can pass on values from above and one backwards can collect sizes from below.
 */
#include "engine/widgets/WidgetTree.h"

#include "engine/core/math/Mathf.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/drawing/Painter.h"
#include "engine/widgets/input/TouchArea.h"
#include "engine/widgets/layout/Layout.h"

#include <algorithm>

namespace Engine {
namespace {

/// Each pass carries sizes one way through the tree. The limit ends layouts that contradict each other.
constexpr int MaxLayoutPasses = 8;
/// How far a widget sinks under full pressure.
constexpr float PressDepth = 6;

// A disabled component counts as missing.
template <class T>
T* EnabledOn(const SceneObject& object) {
    T* const component = object.Get<T>().get();
    return component && component->enabled() ? component : nullptr;
}

} // namespace

void WidgetTree::Gather(SceneObject& root) {
    all.clear();
    Add(root, -1, nullptr);
}

// Parents are kept as an index because the vector may move its nodes while children are added. An
// inactive child is left out with all its descendants. A disabled widget is skipped as the
// enclosing one, so anchors below refer to the next one above.
void WidgetTree::Add(SceneObject& object, int parent, const Widget* enclosing) {
    const int index = static_cast<int>(all.size());
    Widget* const widget = EnabledOn<Widget>(object);
    all.push_back({&object, widget, EnabledOn<Layout>(object), enclosing, parent});
    for (const auto& child : object.children()) {
        if (child->active()) Add(*child, index, widget ? widget : enclosing);
    }
}

void WidgetTree::LayOut() {
    // Records the starting sizes, against which the first pass is compared.
    NoteSizes();
    for (int pass = 0; pass < MaxLayoutPasses; ++pass) {
        // Anchors go from the parents down, as a child's sides depend on its parent's size;
        // layouts then go from the children up.
        for (const Node& node : all) {
            if (node.widget) node.widget->ApplyAnchors(node.enclosing);
        }
        for (auto node = all.rbegin(); node != all.rend(); ++node) {
            if (node->layout) node->layout->Reposition();
        }
        // Without a changed size, another pass has nothing new to carry. Usually that ends the
        // loop long before the limit.
        if (!NoteSizes()) return;
    }
}

bool WidgetTree::NoteSizes() {
    sizes.resize(all.size());
    bool changed = false;
    for (std::size_t i = 0; i < all.size(); ++i) {
        // `|=` evaluates its right side even when `changed` is already true, so each size is
        // recorded.
        if (all[i].widget) changed |= std::exchange(sizes[i], all[i].widget->size()) != all[i].widget->size();
    }
    return changed;
}

void WidgetTree::Project(Vector2 screenSize, float pixelsPerUnit) {
    // The root's own transform isn't used: its origin is put at the centre of the screen, with
    // only the pixel scale applied.
    all.front().toScreen = {{pixelsPerUnit, 0}, {0, pixelsPerUnit}, screenSize / 2};
    all.front().clip = {0, 0, screenSize.x, screenSize.y};
    for (std::size_t i = 1; i < all.size(); ++i) {
        Inherit(all[i], all[all[i].parent]);
        // Set after Inherit, which copies the parent's order or starts a new one for a panel.
        all[i].order.index = static_cast<int>(i);
    }
}

void WidgetTree::Inherit(Node& node, const Node& parent) {
    node.order = parent.order;
    node.toScreen = parent.toScreen * Affine2::Local(node.object->transform());
    node.clip = parent.clip;
    node.tint = parent.tint;
    node.ink = parent.ink;
    // An object without a widget passes on its parent's values, moved only by its transform.
    if (!node.widget) return;

    const Widget& widget = *node.widget;
    // Shifts along the widget's own y axis, so its descendants sink with it while the layout stays
    // untouched.
    node.toScreen.origin -= node.toScreen.yAxis * (widget.look.pressure * PressDepth);
    // Multiplies down the tree: alpha 0.5 inside alpha 0.5 gives 0.25.
    node.tint = node.tint * widget.look.tint * Color::White.WithAlpha(Mathf::Clamp01(widget.alpha()));
    if (widget.look.ink || widget.hasFace()) node.ink = widget.look.ink;
    node.order.widgetDepth = widget.depth;
    if (const Panel* const panel = widget.asPanel()) {
        // A panel of depth 10 inside one of depth 5 gets 15, and the widget depth starts again at
        // 0 for its content.
        node.order = {parent.order.panelDepth + panel->depth, 0};
        // Intersecting means that an inner panel can only narrow the region. For a turned panel it
        // is the upright rectangle around it.
        if (panel->clips) node.clip = node.clip.Intersection(node.toScreen.Bounds(panel->clipRegion()));
    }
}

void WidgetTree::Draw(DrawList& list, float pixelsPerUnit) {
    drawn.clear();
    for (const Node& node : all) {
        if (node.widget && node.tint.a > 0 && node.toScreen.determinant() != 0) drawn.push_back(node.order);
    }
    // Without differing depths the tree order is already right, and the sort is spared.
    if (!std::ranges::is_sorted(drawn)) std::ranges::sort(drawn);

    list.quads.clear();
    list.pictures.clear();
    for (const Order& order : drawn) {
        const Node& node = all[order.index];
        Painter painter(list, pixelsPerUnit, {node.toScreen, node.clip, node.tint, node.ink});
        node.widget->Draw(painter);
    }
}

// Starts with the held object, even if the point has left it, and lets only objects at the same
// place or later in drawing order replace it. Without one, or if it isn't in the tree, the search
// starts empty. Transparent objects can be hit too, as the tint isn't checked.
Handle<SceneObject> WidgetTree::HitAt(Vector2 point, const SceneObject* held) const {
    const auto start = std::ranges::find(all, held, &Node::object);
    const Node* topmost = start == all.end() ? nullptr : &*start;
    for (const Node& node : all) {
        // A determinant of 0, as from a scale of 0, has no inverse for the test below.
        if (!node.clip.Contains(point) || node.toScreen.determinant() == 0) continue;
        if (topmost && node.order < topmost->order) continue;
        const TouchArea* const area = EnabledOn<TouchArea>(*node.object);
        // The area's rectangle is in the object's own space, so the point is taken there. This
        // also works for turned or scaled objects.
        if (area && area->rect().Contains(node.toScreen.Inverse().Point(point))) topmost = &node;
    }
    return topmost ? topmost->object : nullptr;
}

} // namespace Engine
