/*
 * Switches the listed lights off before its camera culls and on again after it has drawn, so that
 * they still light what other cameras draw. The listeners are kept from `onEnable`, because
 * `onDisable` needs them to unsubscribe.
 */
#include "app/match/scene/camera/CameraLightDisabler.h"

#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Light.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable CameraLightDisabler::fields =
    Engine::Describe<CameraLightDisabler>("CameraLightDisabler")
        .Requires(Engine::Camera::fields)
        .Field("lights", &CameraLightDisabler::lights);

void CameraLightDisabler::onEnable() {
    const auto camera = object()->Get<Engine::Camera>();
    switchingOff = camera->beforeCulling->Add([this] { SwitchLights(false); });
    switchingOn = camera->afterDrawing->Add([this] { SwitchLights(true); });
}

void CameraLightDisabler::onDisable() {
    const auto camera = object()->Get<Engine::Camera>();
    // The camera may be gone before this component, and then there is nothing to unsubscribe from.
    if (!camera) return;
    camera->beforeCulling->Remove(switchingOff);
    camera->afterDrawing->Remove(switchingOn);
}

void CameraLightDisabler::SwitchLights(bool on) const {
    for (const auto& light : lights) light->enabled(on);
}

} // namespace GameCore
