#include "app/match/authoring/SerializationUtil.h"

#include "tools/MD5Util.h"

namespace GameCore::SerializationUtil {

std::string GetSceneObjectPath(const Engine::SceneObject& object) { return '/' + object.path(); }

std::string GetSceneObjectPathMD5(const Engine::SceneObject& object) {
    return Tools::MD5Util::GetMD5(GetSceneObjectPath(object));
}

} // namespace GameCore::SerializationUtil
