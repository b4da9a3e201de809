#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class Light;
}

namespace GameCore {

/// Keeps some lights out of the picture of the camera on its object.
class CameraLightDisabler final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onEnable() override;
    void onDisable() override;
    bool needsFrames() const override { return false; }
    void SwitchLights(bool on) const;

    std::vector<Engine::Handle<Engine::Light>> lights;
    Engine::Event<>::Listener switchingOff, switchingOn;
};

} // namespace GameCore
