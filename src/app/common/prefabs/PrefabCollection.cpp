/*
 * Keeps a list of marked templates and looks them up by id or by a component they carry.
 * AddPrefabs has to run for a root before its templates can be found. Both searches go through the
 * list in the order of adding and return the template itself, not an instance.
 */
#include "app/common/prefabs/PrefabCollection.h"

#include "app/common/prefabs/PrefabObject.h"
#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {

const Engine::FieldTable PrefabCollection::fields = Engine::Describe<PrefabCollection>("PrefabCollection");

void PrefabCollection::AddPrefabs(Engine::SceneObject& root) {
    for (const auto& marker : root.FindAll<PrefabObject>(Engine::Inactive::Include))
        collection.push_back(marker);
}

Engine::Handle<Engine::SceneObject> PrefabCollection::FindPrefab(std::string_view id) const {
    for (const auto& marker : collection) {
        // Markers whose object is gone stay in the list as empty handles and are skipped.
        if (marker && marker->id == id) return marker->object();
    }
    return {};
}

// Differs from FindPrefab only in logging a miss; the caller still gets an empty handle and has to
// test it.
Engine::Handle<Engine::SceneObject> PrefabCollection::GetPrefab(std::string_view id) {
    const auto prefab = Instance()->FindPrefab(id);
    if (!prefab) Engine::LogError(Engine::Format("Prefab collection can't find element {0}", id));
    return prefab;
}

Engine::Handle<Engine::SceneObject>
PrefabCollection::GetPrefab(const std::type_info& type, bool (*carriesType)(const Engine::SceneObject&)) {
    for (const auto& marker : Instance()->collection) {
        // The test for the component comes from the public template as a plain function, which
        // keeps this search out of the header. The type itself serves only the error text.
        if (marker && carriesType(*marker->object())) return marker->object();
    }
    Engine::LogError(Engine::Format("PrefabCollection can't find element type {0}", Engine::TypeName(type)));
    return {};
}

} // namespace GameCore::UI
