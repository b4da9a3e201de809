#pragma once

#include "engine/scene/SceneObject.h"

#include <string>

namespace GameCore::SerializationUtil {

/// Returns the names from the scene's root down to the object, such as "/A/B/C".
std::string GetSceneObjectPath(const Engine::SceneObject& object);
/// Returns the id by which a level file and the loaded scene refer to the same object.
std::string GetSceneObjectPathMD5(const Engine::SceneObject& object);

} // namespace GameCore::SerializationUtil
