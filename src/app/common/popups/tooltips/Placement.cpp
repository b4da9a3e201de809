/*
 * Measures tooltips and keeps them inside their parent, in coordinates whose origin is the
 * parent's centre.
 */
#include "app/common/popups/tooltips/Placement.h"

#include "engine/widgets/UIRoot.h"

#include <algorithm>

namespace GameCore::UI::Placement {

void ShowMeasured(Engine::Widget& tooltip) {
    tooltip.object()->active(true);
    Engine::UIRoot::Current()->LayOut();
}

Engine::Vector2 MoveInside(Engine::Widget& tooltip, Engine::Vector2 center) {
    const Engine::Vector2 room = tooltip.object()->parent()->Get<Engine::Widget>()->size() - tooltip.size();
    const auto limited = [](float v, float span) {
        // In a parent 1000 wide, a tooltip of 300 has its centre limited to ±350. One larger than
        // its parent is centred.
        return span > 0 ? std::clamp(v, -span / 2, span / 2) : 0;
    };
    const Engine::Vector2 place{limited(center.x, room.x), limited(center.y, room.y)};
    tooltip.transform().localPosition({place.x, place.y, 0});
    return place;
}

} // namespace GameCore::UI::Placement
