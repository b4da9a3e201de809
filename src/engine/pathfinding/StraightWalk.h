#pragma once

#include "engine/pathfinding/WalkMap.h"

#include <vector>

/// Turns a way along the middles of nodes into one that a person would walk.
namespace Engine::StraightWalk {

/// Whether one can walk straight from one position to another. Both lie on usable nodes.
bool IsFree(const WalkMap& map, Vector3 from, Vector3 to);

/// Leaves out the points that a straight walk can pass by. The first and the last stay.
void Straighten(const WalkMap& map, std::vector<Vector3>& way);

} // namespace Engine::StraightWalk
