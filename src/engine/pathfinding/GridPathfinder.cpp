/*
 * Keeps the list of registered requesters and answers their waiting requests one after the other
 * on the calling thread. Update picks the oldest request, lets the planner compute the points,
 * updates the process-wide counters and hands the points to the callback. The planner refers to
 * the graph stored here, so the graph has to be constructed first.
 */
#include "engine/pathfinding/GridPathfinder.h"

#include "engine/core/Log.h"
#include "engine/core/time/Stopwatch.h"
#include "engine/core/time/TimeSource.h"
#include "engine/pathfinding/PathCounters.h"

#include <utility>

namespace Engine {

GridPathfinder::GridPathfinder(GridGraph graph, const PathfinderSettings& settings)
    : floor(std::move(graph)), planner(floor, settings) {}

// Detaches the requesters that outlive the pathfinder, so that their destructors don't touch its
// list.
GridPathfinder::~GridPathfinder() {
    for (PathRequester* requester : requesters) requester->pathfinder = nullptr;
}

void GridPathfinder::Update() {
    // Fixes the limit for this update. Callbacks that start new requests get higher numbers, so
    // the loop ends even if each one asks again.
    const std::uint64_t lastNumber = lastRequest;
    while (PathRequester* requester = OldestWaiting(lastNumber)) {
        // Moved out first: the callback may destroy the requester.
        const PathRequester::Waiting asked = std::move(*requester->waiting);
        // Moving from an optional's value leaves the optional engaged; without the reset the same
        // request would be found again.
        requester->waiting.reset();

        ++PathCounters::threadsInUse;
        const Stopwatch stopwatch = Stopwatch::StartNew();
        const std::vector<Vector3>& points = planner.Plan(asked.request, requester->traversableTags);
        const auto ticks = static_cast<float>(stopwatch.elapsedTicks());
        PathCounters::lastMilliseconds = ticks / TimeSource::TicksPerMillisecond;
        --PathCounters::threadsInUse;
        ++PathCounters::calculated;

        try {
            asked.callback(points);
        } catch (...) {
            LogCurrentException("GridPathfinder"); // the other requests are still answered
        }
    }
}

// Scans afresh for each request, because a callback may have added or destroyed requesters since.
PathRequester* GridPathfinder::OldestWaiting(std::uint64_t lastNumber) const {
    PathRequester* oldest = nullptr;
    for (PathRequester* requester : requesters) {
        if (!requester->waiting || requester->waiting->number > lastNumber) continue;
        if (!oldest || requester->waiting->number < oldest->waiting->number) oldest = requester;
    }
    return oldest;
}

} // namespace Engine
