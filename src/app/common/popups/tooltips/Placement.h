#pragma once

#include "engine/core/math/Vector2.h"

namespace Engine {
class Widget;
}

namespace GameCore::UI::Placement {

/// Shows a tooltip, and lays it out so that its size fits its new content.
void ShowMeasured(Engine::Widget& tooltip);
/// Moves the tooltip's centre as close to a point as it gets without leaving its parent, and returns where
/// that is.
Engine::Vector2 MoveInside(Engine::Widget& tooltip, Engine::Vector2 center);

} // namespace GameCore::UI::Placement
