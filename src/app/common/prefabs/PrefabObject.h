#pragma once

#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>

namespace GameCore::UI {

/// Marks an object as a template of the PrefabCollection: `<Object with="PrefabObject" id="Gold">`. It is
/// cloned, so its components must be copyable: see `Engine::NotCloned`.
class PrefabObject final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Clones the template without its marker. Returns a missing handle for an unknown id.
    static Engine::Handle<Engine::SceneObject>
    InstantiatePrefab(std::string_view id, const Engine::Handle<Engine::SceneObject>& parent = {});
    /// The same, and shows the clone on its parent, unrotated and with scale 1.
    static Engine::Handle<Engine::SceneObject> InstantiatePrefabTransfromPrepare(
        std::string_view id, const Engine::Handle<Engine::SceneObject>& parent = {});

    std::string id;

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore::UI
