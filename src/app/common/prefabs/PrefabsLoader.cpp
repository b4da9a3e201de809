/*
 * Turns the lists of names into steps, one for each template, and hands them to `LoadInSlices`,
 * which runs them and reports progress. Each step loads a template, instantiates it under its root
 * and adds the instance to the PrefabCollection, where `PrefabObject::InstantiatePrefab` looks
 * templates up by id. The steps hold their own copies of names, paths and roots, since they may
 * run in later frames, after the method that built them has returned.
 */
#include "app/common/prefabs/PrefabsLoader.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/prefabs/PrefabCollection.h"
#include "app/common/prefabs/SlicedLoad.h"
#include "app/common/prefabs/TemplateList.h"
#include "engine/scene/templates/Describe.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/UIRoot.h"

namespace GameCore::UI {
namespace {

// Folders are joined to the listed names as they stand, so each must end in a slash.
const std::string ScreensDir = "Prefabs/UI/";
const std::string EffectsDir = "Prefabs/Effects/";
const std::string ManiacsDir = "Prefabs/Characters/Maniacs/";
const std::string SurvivorsDir = "Prefabs/Characters/Survivors/";

Engine::Handle<Engine::SceneObject>
LoadPrefab(const std::string& path, const Engine::Handle<Engine::SceneObject>& root) {
    const auto prefab = Engine::Template::Load(path);
    if (!prefab) return {};
    const auto instance = prefab.Instantiate(root);
    PrefabCollection::Instance()->AddPrefabs(*instance);
    return instance;
}

// Screens hang under the camera of the UI root that is current when the step runs, not when it is
// queued.
Engine::Handle<Engine::SceneObject> LoadScreen(const std::string& name) {
    return LoadPrefab(ScreensDir + name, Engine::UIRoot::Current()->camera());
}

} // namespace

// clang-format off
const Engine::FieldTable PrefabsLoader::fields = Engine::Describe<PrefabsLoader>("PrefabsLoader")
    .Field("uiPrefabNames", &PrefabsLoader::uiPrefabNames)
    .Field("gameUIPrefabNames", &PrefabsLoader::gameUIPrefabNames)
    .Field("effectPrefabNames", &PrefabsLoader::effectPrefabNames)
    .Field("maniacPrefabNames", &PrefabsLoader::maniacPrefabNames)
    .Field("survivorPrefabNames", &PrefabsLoader::survivorPrefabNames)
    .Field("effectsRoot", &PrefabsLoader::effectsRoot)
    .Field("maniacsRoot", &PrefabsLoader::maniacsRoot)
    .Field("survivorsRoot", &PrefabsLoader::survivorsRoot);
// clang-format on

Engine::Routine PrefabsLoader::LoadMenuPrefabs(std::function<void(float)> progressCallback, bool sync) {
    // Checks the match's lists as well, so `LoadGamePrefabs` doesn't repeat it.
    LogMistakesInLists();
    std::vector<std::function<void()>> steps;
    for (const std::string& name : uiPrefabNames) steps.push_back([name] { LoadScreen(name); });
    return LoadInSlices(std::move(steps), std::move(progressCallback), sync);
}

Engine::Routine PrefabsLoader::LoadGamePrefabs(std::function<void(float)> progressCallback, bool sync) {
    std::vector<std::function<void()>> steps;
    for (const std::string& name : gameUIPrefabNames) {
        steps.push_back([name] {
            // A screen that failed to load gives a missing handle, which must not reach the pool.
            if (const auto screen = LoadScreen(name)) StateMachine::panelPool()->Register(screen);
        });
    }
    // `steps` may be captured by reference here because `add` runs only inside this method. The
    // inner lambdas outlive it, so they hold the path and the root by value.
    const auto add = [&steps](const std::string& folder, const auto& names, const auto& root) {
        for (const std::string& name : names)
            steps.push_back([path = folder + name, root] { LoadPrefab(path, root); });
    };
    add(EffectsDir, effectPrefabNames, effectsRoot);
    add(ManiacsDir, maniacPrefabNames, maniacsRoot);
    add(SurvivorsDir, survivorPrefabNames, survivorsRoot);
    return LoadInSlices(std::move(steps), std::move(progressCallback), sync);
}

// Both lists of screens share one folder, so they are checked as one. Checked apart, each would be
// reported as lacking the screens of the other.
void PrefabsLoader::LogMistakesInLists() const {
    const std::string file = "Prefabs/Loader.xml";
    std::vector<std::string> screens = uiPrefabNames;
    screens.insert(screens.end(), gameUIPrefabNames.begin(), gameUIPrefabNames.end());
    LogMistakesInList(file, screens, ScreensDir);
    LogMistakesInList(file, effectPrefabNames, EffectsDir);
    LogMistakesInList(file, maniacPrefabNames, ManiacsDir);
    LogMistakesInList(file, survivorPrefabNames, SurvivorsDir);
}

} // namespace GameCore::UI
