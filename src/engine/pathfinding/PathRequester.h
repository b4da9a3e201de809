#pragma once

#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/WalkMap.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <span>

namespace Engine {

class GridPathfinder;

/// Requests paths from a pathfinder, one at a time, for an agent that may cross only certain tags.
class PathRequester {
public:
    /// Receives the path, which is valid only during the call. It may start a new request, or destroy any
    /// requester.
    using Callback = std::function<void(std::span<const Vector3> points)>;

    explicit PathRequester(GridPathfinder& pathfinder);
    ~PathRequester();
    PathRequester(const PathRequester&) = delete;
    PathRequester& operator=(const PathRequester&) = delete;

    TagSet traversableTags = AllTags;

    /// Replaces any waiting request. The callback runs in a later update of the pathfinder, never in this
    /// call. Does nothing after the pathfinder is destroyed.
    void Start(const PathRequest& request, Callback callback);

private:
    friend class GridPathfinder;
    struct Waiting {
        PathRequest request;
        Callback callback;
        std::uint64_t number; // counted over all requests of the pathfinder
    };

    GridPathfinder* pathfinder; // null once the pathfinder is destroyed
    std::optional<Waiting> waiting;
};

} // namespace Engine
