#pragma once

#include "engine/core/Handle.h"
#include "engine/core/math/Vector3.h"

#include <functional>
#include <string>

namespace Engine {
class Button;
class SceneObject;
} // namespace Engine

namespace GameCore::UI {

/// Makes a click play the menus' click sound and then run the action. The action may use the `this` of the
/// screen that the button belongs to.
void OnMenuClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action);
/// The same for a tester's button, whose action doesn't run in a release build.
void OnTesterClick(const Engine::Handle<Engine::Button>& button, std::function<void()> action);

/// Plays the sound of a refused tap, and shows the reason in a speech bubble at the control.
void RefuseMenuClick(
    const Engine::Handle<Engine::SceneObject>& control, std::string reason, Engine::Vector3 offset = {});

} // namespace GameCore::UI
