#pragma once

#include "engine/pathfinding/GridSearch.h"
#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/PathfinderSettings.h"

namespace Engine::FlightSearch {

/// Returns the best node to flee to among those at the requested path length, or else among all reachable
/// ones. The search then holds the path to it.
int FindEnd(
    GridSearch& search,
    const WalkMap& map,
    int start,
    Vector3 threat,
    const Flight& flight,
    const PathfinderSettings& settings);

} // namespace Engine::FlightSearch
