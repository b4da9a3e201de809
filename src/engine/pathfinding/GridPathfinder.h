#pragma once

#include "engine/pathfinding/PathRequester.h"
#include "engine/pathfinding/RoutePlanner.h"

#include <cstdint>
#include <vector>

namespace Engine {

/// Answers the requests of its requesters whenever its owner updates it.
class GridPathfinder {
public:
    explicit GridPathfinder(GridGraph graph, const PathfinderSettings& settings = {});
    ~GridPathfinder();
    GridPathfinder(const GridPathfinder&) = delete;
    GridPathfinder& operator=(const GridPathfinder&) = delete;

    /// May be changed at any time; all later answers follow the change.
    GridGraph& graph() { return floor; }

    /// Answers all waiting requests, the oldest first. A request made by a callback waits for the next
    /// update.
    ///
    /// The points lead from the start as requested to exactly the target, or to the node nearest to it where
    /// the target can't be reached. There are none only if no node is open, or if a position isn't finite.
    void Update();

    /// The open point nearest to a position, at the height of the floor; the position itself if none is open.
    Vector3 Nearest(Vector3 position) { return planner.Nearest(position); }

private:
    friend class PathRequester;
    /// Returns the requester with the oldest request up to that number, or null.
    PathRequester* OldestWaiting(std::uint64_t lastNumber) const;

    GridGraph floor;
    RoutePlanner planner;
    std::vector<PathRequester*> requesters;
    std::uint64_t lastRequest = 0;
};

} // namespace Engine
