/*
 * Holds what the layouts share: parsing the padding, finding or adding their own widget, and
 * moving children.
 */
#include "engine/widgets/layout/Layout.h"

#include "engine/scene/templates/FieldValues.h"

namespace Engine {

void ParseField(std::string_view text, Padding& value) {
    const auto sides = Parsed<std::vector<float>>(text);
    const std::size_t count = sides.size();
    if (count != 1 && count != 2 && count != 4) ThrowExpected("1, 2 or 4 numbers", text);
    // The remainder repeats short lists: "10 20" gives left 10, top 20, right 10, bottom 20.
    value = {sides[0], sides[1 % count], sides[2 % count], sides[3 % count]};
}

Widget& Layout::widget() const {
    if (!ownWidget) ownWidget = object()->Get<Widget>();
    if (!ownWidget) ownWidget = object()->Add<Widget>();
    return *ownWidget;
}

void Layout::MoveTo(Transform& moved, Vector2 position) {
    const Vector3 target{position.x, position.y, moved.localPosition().z};
    // An object that is already in place isn't written to.
    if (target != moved.localPosition()) moved.localPosition(target);
}

} // namespace Engine
