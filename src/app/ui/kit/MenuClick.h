#pragma once

#include "engine/core/Handle.h"

#include <functional>

namespace Engine {
class Button;
}

namespace GameCore::UI {

/// Makes a click play the menus' click sound and then run the action. The action may use the `this` of the
/// screen that the button belongs to.
void OnMenuClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action);

} // namespace GameCore::UI
