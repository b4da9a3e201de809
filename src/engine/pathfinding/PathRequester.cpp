/*
 * Registers itself with a pathfinder by address and holds at most one request, which the
 * pathfinder picks up in its update.
 */
#include "engine/pathfinding/PathRequester.h"

#include "engine/pathfinding/GridPathfinder.h"
#include "engine/pathfinding/PathCounters.h"

#include <utility>

namespace Engine {

PathRequester::PathRequester(GridPathfinder& owner) : pathfinder(&owner) {
    pathfinder->requesters.push_back(this);
}

PathRequester::~PathRequester() {
    if (pathfinder) std::erase(pathfinder->requesters, this);
}

void PathRequester::Start(const PathRequest& request, Callback callback) {
    if (!pathfinder) return;
    // Overwriting drops an earlier request, whose callback then never runs. The new number puts
    // the replacement behind all requests made before it.
    waiting = {request, std::move(callback), ++pathfinder->lastRequest};
    ++PathCounters::requests;
}

} // namespace Engine
