#pragma once

#include "engine/scene/SceneObject.h"
#include "simulation/fwd.h"
#include "simulation/world/MapSize.h"

namespace GameCore {

/// Turns the views of a map scene into level data. The ids depend on the numbers that it gives to the views'
/// objects, and a hand-written scene is never saved, so it numbers them whenever the scene is loaded.
class ExportLevel final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    Data::LevelData Prepare() const;

private:
    void onCreate() override;

    Engine::Handle<Engine::SceneObject> generators, doors, cages, gates, exits, spawnPoints;
    Data::MapSize mapSize;
};

} // namespace GameCore
