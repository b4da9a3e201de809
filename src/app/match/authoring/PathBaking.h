#pragma once

#include "engine/pathfinding/GridGraph.h"
#include "engine/scene/SceneObject.h"

namespace GameCore::PathBaking {

/// Bakes the path graph of a prepared map scene. Every obstacle is widened by a body's radius, so that no
/// path scrapes a collider. Doors are passable, and gates are closed.
Engine::GridGraph Bake(Engine::SceneObject& map);

} // namespace GameCore::PathBaking
