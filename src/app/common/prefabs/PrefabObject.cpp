/*
 * Copies a registered template by its id; the second method builds on the first, so an unknown id
 * gives a missing handle from both.
 */
#include "app/common/prefabs/PrefabObject.h"

#include "app/common/prefabs/PrefabCollection.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable PrefabObject::fields =
    Engine::Describe<PrefabObject>("PrefabObject").Field("id", &PrefabObject::id);

Engine::Handle<Engine::SceneObject>
PrefabObject::InstantiatePrefab(std::string_view id, const Engine::Handle<Engine::SceneObject>& parent) {
    const auto prefab = PrefabCollection::Instance()->FindPrefab(id);
    if (!prefab) return {};
    const auto clone = prefab->Clone(parent);
    // Cloning copies the marker too. Only the copy loses it, so the template can still be cloned
    // again.
    clone->Get<PrefabObject>()->Destroy();
    return clone;
}

Engine::Handle<Engine::SceneObject> PrefabObject::InstantiatePrefabTransfromPrepare(
    std::string_view id, const Engine::Handle<Engine::SceneObject>& parent) {
    const auto clone = InstantiatePrefab(id, parent);
    if (clone) {
        // Placed before it is switched on.
        clone->transform().ResetLocal();
        clone->active(true);
    }
    return clone;
}

} // namespace GameCore::UI
