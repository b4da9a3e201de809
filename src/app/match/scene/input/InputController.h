#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Sends the local player to the spot under the finger, for as long as the finger is down.
class InputController final : public Engine::Component {
private:
    void onFrame() override;
    void WalkTo(Engine::Vector2 screenPoint);

    bool ignoreInputs = false; // the press belongs to the HUD
};

} // namespace GameCore
