#include "app/match/authoring/ExportLevel.h"

#include "app/match/authoring/SerializationUtil.h"
#include "app/match/authoring/SpawnPoint.h"
#include "app/match/objects/CageController.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/ExitController.h"
#include "app/match/objects/GateController.h"
#include "app/match/objects/GeneratorController.h"
#include "engine/core/Make.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelData.h"

namespace GameCore {
namespace {

template <class View>
void NumberViews(Engine::SceneObject& root) {
    int counter = 0;
    for (const auto& view : root.FindAll<View>()) view->GetParent()->name('#' + std::to_string(++counter));
}

template <class T>
std::shared_ptr<T> PrepareObject(IMapObjectController& view) {
    const auto instance = Engine::Make<T>();
    view.ExportPrepare(*instance);
    instance->uniqueId = SerializationUtil::GetSceneObjectPathMD5(*view.GetSceneObject());
    instance->spawnPoint = view.GetSpawnData();
    return instance;
}

template <class View, class T>
void PrepareObjects(Engine::SceneObject& root, std::vector<std::shared_ptr<T>>& objects) {
    for (const auto& view : root.FindAll<View>()) objects.push_back(PrepareObject<T>(*view));
}

} // namespace

const Engine::FieldTable ExportLevel::fields =
    Engine::Describe<ExportLevel>("ExportLevel")
        .Field("generators", &ExportLevel::generators)
        .Field("doors", &ExportLevel::doors)
        .Field("cages", &ExportLevel::cages)
        .Field("gates", &ExportLevel::gates)
        .Field("exits", &ExportLevel::exits)
        .Field("spawnPoints", &ExportLevel::spawnPoints)
        .Field<int>("left", [](ExportLevel& level, int v) { level.mapSize.left = v; })
        .Field<int>("right", [](ExportLevel& level, int v) { level.mapSize.right = v; })
        .Field<int>("top", [](ExportLevel& level, int v) { level.mapSize.top = v; })
        .Field<int>("bottom", [](ExportLevel& level, int v) { level.mapSize.bottom = v; });

Data::LevelData ExportLevel::Prepare() const {
    Data::LevelData data;
    data.map = mapSize;
    PrepareObjects<GeneratorController>(*generators, data.generators);
    PrepareObjects<DoorController>(*doors, data.doors);
    PrepareObjects<CageController>(*cages, data.cages);
    PrepareObjects<GateController>(*gates, data.gates);
    PrepareObjects<ExitController>(*exits, data.exits);
    for (const auto& point : spawnPoints->FindAll<SpawnPoint>()) data.spawnPoints.push_back(point->Compute());
    return data;
}

void ExportLevel::onCreate() {
    NumberViews<GeneratorController>(*generators);
    NumberViews<DoorController>(*doors);
    NumberViews<CageController>(*cages);
    NumberViews<GateController>(*gates);
    NumberViews<ExitController>(*exits);
}

} // namespace GameCore
