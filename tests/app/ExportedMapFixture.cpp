/*
 * Holds one map in two forms, the instantiated scene and the level data exported from it, and
 * turns the objects of that data into scene positions.
 */
#include "app/ExportedMapFixture.h"

#include "app/common/prefabs/PrefabCollection.h"
#include "app/match/host/LevelFiles.h"
#include "engine/scene/templates/Template.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/SpawnData.h"

namespace GameCore {

// Members initialise in the order of their declaration, so `name` is set before it picks both
// resources, and `stage` exists before the map is instantiated.
ExportedMapFixture::ExportedMapFixture()
    : map(Engine::Template::Load("scenes/" + name).Instantiate()),
      level(Data::LevelData::FromJson(LevelFiles::LoadLevelData(name))) {
    stage.root()->Create("Prefabs")->Add<UI::PrefabCollection>();
}

std::vector<Engine::Vector3> ExportedMapFixture::Destinations() const {
    std::vector<Engine::Vector3> places;
    for (const auto& spawn : level.spawnPoints) places.push_back(spawn->position.ToScene());
    for (const auto& exit : level.exits) places.push_back(exit->GetPosition().ToScene());
    // The last anchor stands for the whole object; `back()` needs at least one.
    const auto addAnchors = [&](const auto& objects) {
        for (const auto& object : objects) places.push_back(object->anchors().back().ToScene());
    };
    addAnchors(level.generators);
    addAnchors(level.cages);
    addAnchors(level.gates);
    return places;
}

} // namespace GameCore
