#pragma once

#include "engine/pathfinding/GridSearch.h"
#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/PathfinderSettings.h"

namespace Engine::FlightSearch {

/// The node to flee to: the one that does best by the flight's aim among those whose way is as long as
/// asked or, if none is, among all that can be reached. The search then knows the way there.
int FindEnd(
    GridSearch& search,
    const WalkMap& map,
    int start,
    Vector3 threat,
    const Flight& flight,
    const PathfinderSettings& settings);

} // namespace Engine::FlightSearch
