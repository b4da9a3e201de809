#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace GameCore::Net {

/// Reports the install to the game's backend, in the first run in which the kit is initialised. An upload
/// that fails gets no second run.
class TrackInstallRequest final : public Engine::Component {
private:
    void onStart() override;
    void onFrame() override;

    ConnectionCollector connections;
};

} // namespace GameCore::Net
