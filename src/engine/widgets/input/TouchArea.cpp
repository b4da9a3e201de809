/*
 * Works out where a widget can be touched, and adds such an area to objects that lack one.
 */
#include "engine/widgets/input/TouchArea.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"

namespace Engine {

// clang-format off
const FieldTable TouchArea::fields = Describe<TouchArea>("TouchArea")
    .Field("atLeast", &TouchArea::atLeast)
    .Field("keyReach", &TouchArea::keyReach);
// clang-format on

void TouchArea::Require(SceneObject& object) {
    if (!object.Get<TouchArea>()) object.Add<TouchArea>();
}

// Grows around the widget's centre, each side by itself: 40 by 120 with `atLeast` 88 becomes 88 by
// 120.
Rect TouchArea::rect() const {
    const auto widget = object()->Get<Widget>();
    const Rect own = widget ? widget->rect() : Rect{};
    const Vector2 size = own.size();
    return Rect::Around(own.center(), {std::max(size.x, atLeast), std::max(size.y, atLeast)});
}

} // namespace Engine
