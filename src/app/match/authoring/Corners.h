#pragma once

#include "engine/pathfinding/WalkMap.h"
#include "engine/scene/physics/CapsuleController.h"

#include <vector>

namespace GameCore::Corners {

/// Walks a figure off the paths of an area of the map, and returns the places where it gets to: one for each
/// eighth of a unit.
std::vector<Engine::Vector3> Find(const Engine::WalkMap& paths, int area, Engine::CapsuleController& figure);

} // namespace GameCore::Corners
