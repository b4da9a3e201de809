/*
 * Holds what the views of map objects share: their link to a spawn point, their key, positional
 * sound and the filter for repeated blows.
 */
#include "app/match/objects/MapObjectController.h"

#include "app/common/audio/AudioManager.h"
#include "app/match/authoring/SpawnPoint.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/replication/GameInstance.h"

#include <utility>

namespace GameCore {

const Engine::FieldTable MapObjectController::fields =
    Engine::Describe<MapObjectController>("MapObjectController")
        .Field("spawnPoint", &MapObjectController::spawnPoint);

Engine::Handle<Engine::SceneObject> MapObjectController::GetSceneObject() const {
    return spawnPoint->object();
}

std::shared_ptr<Data::SpawnData> MapObjectController::GetSpawnData() { return spawnPoint->Compute(); }

const std::string& MapObjectController::spawnId() {
    // Kept after the first use, so that onDestroy erases the same key under which onStart stored
    // the view.
    if (ownSpawnId.empty()) ownSpawnId = GetSpawnData()->instanceId;
    return ownSpawnId;
}

void MapObjectController::AdoptSpawnPoint(Data::GameInstance& instance) const {
    instance.spawnPoint = spawnPoint->spawnData;
    // Must follow the line above, as it writes into the spawn data that has just been assigned.
    instance.spawnPoint->anchorsRaw = SpawnPoint::AnchorsBelow(*object(), Engine::Inactive::Include);
}

void MapObjectController::PlaySound(std::string_view sound) const { AudioManager::PlayIn3D(sound, object()); }

bool MapObjectController::IsNewBlow() {
    const std::int64_t frame = clock().frame();
    // Stores this frame and compares the previous one: blows in frames 7, 7 and 8 give true, false
    // and true.
    return std::exchange(frameOfLastBlow, frame) != frame;
}

} // namespace GameCore
