#pragma once

#include "simulation/gameplay/movement/BasePathfinder.h"

namespace GameCore {

/// Finds the local player's paths on the graph of the scene.
class AStarPathfinder final : public Common::Game::BasePathfinder {
public:
    Common::Game::BasePath
    ConstructPath(Tools::Point from, Tools::Point to, Common::Game::PathType type) const override;

private:
    std::shared_ptr<Engine::PathRequester> GetRequester(Data::PlayerObject& player) override;
};

} // namespace GameCore
