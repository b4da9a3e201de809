#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {
class MoveController;
}

namespace GameCore::MoveControllerFactory {

/// Adds a view to the character. That of the local player takes the input that the settings name.
Engine::Handle<MoveController> Create(Engine::SceneObject& character, bool isMe);

} // namespace GameCore::MoveControllerFactory
