#pragma once

#include "engine/widgets/Widget.h"

#include <string_view>

namespace Engine {

/// Written "all", "horizontal vertical", or "left top right bottom".
struct Padding {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    Vector2 total() const { return {left + right, top + bottom}; }
    Rect Inside(const Rect& r) const {
        return {r.left + left, r.bottom + bottom, r.right - right, r.top - top};
    }
};

void ParseField(std::string_view text, Padding& value);

/// Places other objects within the widget of its own object, in every frame after the anchors. It adds a
/// plain widget if the object has none.
class Layout : public Component {
public:
    /// Applies the layout at once.
    virtual void Reposition() = 0;

protected:
    void onCreate() override { widget(); }
    bool needsFrames() const override { return false; }

    Widget& widget() const;
    /// Keeps the object's z.
    static void MoveTo(Transform& moved, Vector2 position);

private:
    mutable Handle<Widget> ownWidget;
};

} // namespace Engine
