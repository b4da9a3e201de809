/*
 * Serves the path finder of the current map through a static call. `onCreate` makes the newest
 * component the current one, the first `Pathfinder` call builds the grid from its `map`, and
 * `onFrame` updates the grid from then on.
 */
#include "app/match/scene/ScenePaths.h"

#include "app/match/host/LevelFiles.h"
#include "engine/pathfinding/GraphFile.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {
namespace {

Engine::Handle<ScenePaths> currentPaths;

} // namespace

const Engine::FieldTable ScenePaths::fields =
    Engine::Describe<ScenePaths>("ScenePaths").Field("map", &ScenePaths::map);

Engine::GridPathfinder& ScenePaths::Pathfinder() {
    ScenePaths& paths = *currentPaths;
    if (!paths.pathfinder) {
        // If reading or parsing throws, the pointer stays null and the next call tries again.
        paths.pathfinder = std::make_shared<Engine::GridPathfinder>(
            Engine::GraphFile::Read(LevelFiles::LoadPathfindingGraph(paths.map)),
            Engine::PathfinderSettings::Parse(LevelFiles::LoadPathfindingSettings(paths.map)));
    }
    return *paths.pathfinder;
}

void ScenePaths::onCreate() { currentPaths = this; }

void ScenePaths::onFrame() {
    if (pathfinder) pathfinder->Update();
}

} // namespace GameCore
