/*
 * Loads and unloads scenes as subtrees at the top of the stage's tree. A load parses its template
 * at once and leaves the instantiation to a posted action, which posts itself again until
 * activation is allowed. The component then added to the new root object is what later searches
 * recognise a scene by, and it carries the operation that finishes at teardown.
 */
#include "engine/scene/Scenes.h"

#include "engine/core/Resources.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/FieldValues.h"
#include "engine/scene/templates/Template.h"

#include <stdexcept>
#include <utility>
#include <vector>

namespace Engine::Scenes {
namespace {

constexpr float ReadyProgress = 0.9f;

/// Marks the root object of a scene.
class LoadedScene final : public Component {
public:
    explicit LoadedScene(std::string sceneName) : name(std::move(sceneName)) {}

    const std::string name;
    // Shared, because the caller of `Unload` may still read it after the component has been freed.
    const std::shared_ptr<SceneOperation> unloading = std::make_shared<SceneOperation>();

private:
    void onDestroy() override { unloading->progress = 1; }
};

void ActivateWhenAllowed(const Template& scene, const std::shared_ptr<SceneOperation>& loading) {
    Stage::Current().Post([scene, loading] {
        loading->progress = ReadyProgress;
        // What a posted action posts runs in the next frame, so a load that is held back checks
        // once a frame without blocking.
        if (!loading->allowActivation) return ActivateWhenAllowed(scene, loading);
        scene.Instantiate()->Add<LoadedScene>(scene.name());
        loading->progress = 1;
    });
}

} // namespace

std::string NameOf(int index) {
    const auto names = Parsed<std::vector<std::string>>(Resources::LoadText("scenes").value_or(""));
    if (index < 0 || index >= std::ssize(names))
        throw std::runtime_error("Scenes: none has the index " + std::to_string(index));
    return names[static_cast<std::size_t>(index)];
}

std::shared_ptr<SceneOperation> Load(std::string_view name) {
    const auto loading = std::make_shared<SceneOperation>();
    ActivateWhenAllowed(Parsed<Template>("scenes/" + std::string(name)), loading);
    return loading;
}

std::shared_ptr<SceneOperation> Unload(std::string_view name) {
    if (const Handle<SceneObject> root = Root(name)) {
        root->Destroy();
        // The root stays in the tree until the frame ends, so a second `Unload` before then
        // returns this same operation.
        return root->Get<LoadedScene>()->unloading;
    }
    const auto nothingToDo = std::make_shared<SceneOperation>();
    nothingToDo->progress = 1;
    return nothingToDo;
}

Handle<SceneObject> Root(std::string_view name) {
    for (const Handle<SceneObject>& object : Stage::Current().root()->children()) {
        if (const auto scene = object->Get<LoadedScene>(); scene && scene->name == name) return object;
    }
    return {};
}

void KeepAcrossScenes(const Handle<SceneObject>& object) { object->parent(nullptr); }

} // namespace Engine::Scenes
