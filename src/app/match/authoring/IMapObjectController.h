#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameCore {

/// What the level exporter needs of a map object's view.
class IMapObjectController {
public:
    virtual ~IMapObjectController() = default;

    /// Writes the view's settings into its new match object.
    virtual void ExportPrepare(Data::GameInstance& instance) const = 0;
    /// The object that the exporter numbers.
    virtual Engine::Handle<Engine::SceneObject> GetParent() const = 0;
    /// The object whose path gives the id.
    virtual Engine::Handle<Engine::SceneObject> GetSceneObject() const = 0;
    /// Computes the data anew.
    virtual std::shared_ptr<Data::SpawnData> GetSpawnData() = 0;
};

} // namespace GameCore
