#pragma once

#include "engine/scene/SceneObject.h"

#include <memory>
#include <string>

namespace Engine {
class GridPathfinder;
}

namespace GameCore {

/// The path finder of the loaded map: it knows the height of the ground, and finds the local player's paths.
/// The bots have another one over the same graph. Character views need no path requester of their own.
class ScenePaths final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Reads the map's graph at the first call, so that a map can be loaded before its graph has been baked.
    /// Throws without a map, or if the graph's files are missing or damaged.
    static Engine::GridPathfinder& Pathfinder();

private:
    void onCreate() override;
    void onFrame() override;

    std::string map;
    std::shared_ptr<Engine::GridPathfinder> pathfinder;
};

} // namespace GameCore
