#pragma once

#include "engine/scene/Layers.h"
#include "simulation/world/IRaycaster.h"

#include <utility>
#include <vector>

namespace GameCore {

/// Tells the simulation what blocks a line of sight in the map's scene.
class ClientRaycaster final : public Common::Game::IRaycaster {
public:
    /// The layers of the scene that stand for one kind of blocker.
    struct LayerPair {
        Common::Game::PhysicsLayers PhysicsLayer = Common::Game::PhysicsLayers::None;
        Engine::LayerMask LayerMask;
    };

    explicit ClientRaycaster(std::vector<LayerPair> pairs) : LayersMasks(std::move(pairs)) {}

    Common::Game::VisibilityBlock
    Raycast(const Data::GameInstance& seer, const Data::GameInstance& target, float distance, bool useRefs)
        override;

private:
    std::vector<LayerPair> LayersMasks;
};

} // namespace GameCore
