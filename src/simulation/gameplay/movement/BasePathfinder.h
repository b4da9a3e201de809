#pragma once

#include "simulation/gameplay/movement/IPathfinder.h"

#include <memory>
#include <vector>

namespace Engine {
class PathRequester;
}

namespace GameCore::Common::Game {

/// Finds the paths of one player on the graph of the match.
class BasePathfinder : public IPathfinder {
public:
    BasePath ConstructPath(Point from, Point to, PathType type) const override;
    void FindPath(PlayerObject& player, const BasePath& path, Callback callback) override;

protected:
    /// Called once, for the first request. Nobody else may keep the requester.
    virtual std::shared_ptr<Engine::PathRequester> GetRequester(PlayerObject& player);

private:
    std::shared_ptr<Engine::PathRequester> requester;
    Callback receiver;
    std::vector<Point> result; // reused
};

} // namespace GameCore::Common::Game
