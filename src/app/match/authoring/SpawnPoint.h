#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/world/SpawnData.h"

#include <memory>
#include <vector>

namespace Engine {
class BoxShape;
class Collider;
} // namespace Engine

namespace GameCore {

/// Marks where a player, a chest or a map object appears, and measures the object there.
class SpawnPoint final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    Data::SpawnType type = Data::SpawnType::Survivor;
    bool FindRectFloorPlane = false;            ///< for a box that may lie on its side
    std::shared_ptr<Data::SpawnData> spawnData; ///< null until the component starts or computes it

    /// Computes `spawnData` from scratch and returns it.
    const std::shared_ptr<Data::SpawnData>& Compute();

    /// Returns x and y on the map of every anchor on or below the object.
    static std::vector<float> AnchorsBelow(Engine::SceneObject& root, Engine::Inactive inactive);

private:
    void onStart() override { Compute(); }
    Engine::Handle<Engine::Collider> FindCollider() const;
    std::vector<float> FloorRectangle(const Engine::BoxShape& box) const;
};

} // namespace GameCore
