#pragma once

#include "backend/common/MonoSingleton.h"

#include <string_view>
#include <typeinfo>
#include <vector>

namespace GameCore::UI {

class PrefabObject;

/// The templates that PrefabObjects mark. Of several with one id, the first counts.
class PrefabCollection final : public MonoSingleton<PrefabCollection> {
public:
    static const Engine::FieldTable fields;

    /// Adds every marked object at and below `root`, active or not. The PrefabsLoader calls this.
    void AddPrefabs(Engine::SceneObject& root);
    /// Missing for an unknown id.
    Engine::Handle<Engine::SceneObject> FindPrefab(std::string_view id) const;

    // These log an error if there is no such template.

    static Engine::Handle<Engine::SceneObject> GetPrefab(std::string_view id);
    /// The first template that carries a T.
    template <class T>
    static Engine::Handle<Engine::SceneObject> GetPrefab() {
        return GetPrefab(typeid(T), [](const Engine::SceneObject& prefab) { return bool(prefab.Get<T>()); });
    }

private:
    static Engine::Handle<Engine::SceneObject>
    GetPrefab(const std::type_info& type, bool (*carriesType)(const Engine::SceneObject&));

    std::vector<Engine::Handle<PrefabObject>> collection;
};

} // namespace GameCore::UI
