#pragma once

#include "app/client/match/ClientRaycaster.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/templates/Template.h"

#include <vector>

namespace GameCore {

class Steps;

/// What the views of a match need from its map. It is part of `match/Rig`.
class LevelBehaviour final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<Steps> steps;
    Engine::Template drop; ///< the view of an item that lies on the map
    float doorOpenTime = 0.4f; ///< seconds
    std::vector<ClientRaycaster::LayerPair> blockers;

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
