#pragma once

#include "backend/common/MonoSingleton.h"
#include "engine/core/Routine.h"

#include <functional>
#include <string>
#include <vector>

namespace GameCore::UI {

/// Instantiates the screens, effects and characters that assets/Prefabs/Loader.xml lists, and adds their
/// PrefabObjects to the collection. A name without a file is skipped, with an error in the log.
class PrefabsLoader final : public MonoSingleton<PrefabsLoader> {
public:
    static const Engine::FieldTable fields;

    // These spread the work over frames, unless `sync` is set, and report fractions from 0 to 1.

    Engine::Routine LoadMenuPrefabs(std::function<void(float)> progressCallback = {}, bool sync = false);
    /// Also registers the match's screens in the panel pool.
    Engine::Routine LoadGamePrefabs(std::function<void(float)> progressCallback = {}, bool sync = false);

private:
    void LogMistakesInLists() const;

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
