#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/core/Routine.h"

#include <functional>
#include <string>
#include <vector>

namespace GameCore::UI {

/// Instantiates the screens, effects and characters that assets/Prefabs/Loader.xml lists, and adds their
/// PrefabObjects to the collection. A name without a file is skipped.
class PrefabsLoader final : public MonoSingleton<PrefabsLoader> {
public:
    static const Engine::FieldTable fields;

    /// Spreads the work over frames, and reports fractions from 0 to 1.
    Engine::Routine LoadMenuPrefabs(std::function<void(float)> progressCallback = {});
    /// Loads all at once, behind the match's loading screen, and registers the screens in the panel pool.
    void LoadGamePrefabs();

private:
    std::vector<std::string> uiPrefabNames;
    std::vector<std::string> gameUIPrefabNames;
    std::vector<std::string> effectPrefabNames;
    std::vector<std::string> maniacPrefabNames;
    std::vector<std::string> survivorPrefabNames;
    Engine::Handle<Engine::SceneObject> effectsRoot;
    Engine::Handle<Engine::SceneObject> maniacsRoot;
    Engine::Handle<Engine::SceneObject> survivorsRoot;
};

} // namespace GameCore::UI
