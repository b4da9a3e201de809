#pragma once

#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/WalkMap.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>

namespace Engine {

class GridPathfinder;

/// Asks a pathfinder for ways, one at a time, for somebody who may cross certain tags only.
class PathRequester {
public:
    /// Gets the points of the way, which hold during the call only. It may start a new request, or destroy
    /// this requester or another one.
    using Callback = std::function<void(std::span<const Vector3> points)>;

    explicit PathRequester(GridPathfinder& pathfinder);
    ~PathRequester();
    PathRequester(const PathRequester&) = delete;
    PathRequester& operator=(const PathRequester&) = delete;

    TagSet traversableTags = AllTags;

    /// Is answered by a later update of the pathfinder, never by this call. Drops a request that still
    /// waits. Does nothing once the pathfinder is gone.
    void Start(const PathRequest& request, Callback callback);

private:
    friend class GridPathfinder;
    struct Waiting {
        PathRequest request;
        Callback callback;
        std::uint64_t number; // counted over all requests of the pathfinder
    };

    GridPathfinder* pathfinder; // null once it is gone
    std::optional<Waiting> waiting;
};

} // namespace Engine
