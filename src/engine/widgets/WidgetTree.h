#pragma once

#include "engine/widgets/Widget.h"

#include <compare>
#include <optional>
#include <vector>

namespace Engine {

class Layout;
struct DrawList;

/// The active objects below a root as a flat list, for laying out, drawing and hit testing. It refers to them
/// by plain pointers, so it is valid only until the end of the frame in which it was gathered.
class WidgetTree {
public:
    struct Order {
        int panelDepth = 0;
        int widgetDepth = 0;
        int index = 0; ///< in tree order

        auto operator<=>(const Order&) const = default;
    };

    struct Node {
        SceneObject* object;
        Widget* widget;          ///< null if the object has none, or a disabled one
        Layout* layout;          ///< likewise
        const Widget* enclosing; ///< the nearest widget above
        int parent;              ///< its index; -1 for the root

        // Set by `Project`.
        Order order{};
        Affine2 toScreen{};
        Rect clip{};
        Color tint{};
        std::optional<Color> ink{};
    };

    void Gather(SceneObject& root);
    /// Applies anchors and layouts, repeatedly while that changes sizes.
    void LayOut();
    /// Works out where on the screen the nodes lie, and in which order.
    void Project(Vector2 screenSize, float pixelsPerUnit);

    void Draw(DrawList& list, float pixelsPerUnit);
    /// The topmost object whose enabled TouchArea contains the screen point. `held` counts as one wherever it
    /// lies.
    Handle<SceneObject> HitAt(Vector2 point, const SceneObject* held = nullptr) const;
    const std::vector<Node>& nodes() const { return all; }

private:
    void Add(SceneObject& object, int parent, const Widget* enclosing);
    /// Returns whether any size differs from that of the previous call.
    bool NoteSizes();
    static void Inherit(Node& node, const Node& parent);

    std::vector<Node> all;
    std::vector<Vector2> sizes;
    std::vector<Order> drawn;
};

} // namespace Engine
