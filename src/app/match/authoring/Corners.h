#pragma once

#include "engine/core/math/Vector3.h"
#include "engine/pathfinding/WalkMap.h"

#include <vector>

namespace GameCore::Corners {

/// Lets a figure walk off the paths of an area of the loaded map, and returns the places where it gets to:
/// one for each eighth of a unit.
std::vector<Engine::Vector3> Find(const Engine::WalkMap& paths, int area);

} // namespace GameCore::Corners
