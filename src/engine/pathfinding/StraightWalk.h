#pragma once

#include "engine/pathfinding/WalkMap.h"

#include <vector>

/// Smooths a path that runs through the centres of nodes.
namespace Engine::StraightWalk {

/// Whether one can walk straight from one position to another. Both lie on usable nodes.
bool IsFree(const WalkMap& map, Vector3 from, Vector3 to);

/// Removes the points that a straight walk can skip. Keeps the first and the last point.
void Straighten(const WalkMap& map, std::vector<Vector3>& way);

} // namespace Engine::StraightWalk
