#pragma once

#include "engine/pathfinding/PathRequest.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <functional>
#include <optional>
#include <span>

namespace GameCore::Common::Game {

enum class PathType { Simple, EscapeSimple, EscapeStrong };

/// A path request that hasn't been run yet.
struct BasePath {
    Point From;
    Point To; ///< the destination, or what a flight leads away from
    std::optional<Engine::Flight> flight = {};
};

class IPathfinder {
public:
    /// The points are valid only during the call.
    using Callback = std::function<void(std::span<const Point> points)>;

    virtual ~IPathfinder() = default;

    virtual BasePath ConstructPath(Point from, Point to, PathType type) const = 0;
    /// Calls back in a later tick, unless another request replaces this one or the path finder is destroyed.
    virtual void FindPath(PlayerObject& player, const BasePath& path, Callback callback) = 0;
};

} // namespace GameCore::Common::Game
