#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace GameCore {

/// Launches the items that the player throws while this model is active.
class ThrowController final : public Engine::Component {
public:
    explicit ThrowController(Data::PlayerObject& thrower);

private:
    void onDestroy() override { tails.Dispose(); }
    bool needsFrames() const override { return false; }

    ConnectionCollector tails;
};

} // namespace GameCore
