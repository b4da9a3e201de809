/*
 * Chooses the view component by who controls the character: the plain one for others, a joystick
 * or touch version for the local player.
 */
#include "app/match/scene/input/MoveControllerFactory.h"

#include "app/common/flow/SettingsController.h"
#include "app/match/scene/input/InputController.h"
#include "app/match/scene/input/PlayerJoystickController.h"

namespace GameCore::MoveControllerFactory {
namespace {

class PlayerTouchController final : public MoveController {
    void AfterInit() override { object()->Add<InputController>(); }
};

} // namespace

Engine::Handle<MoveController> Create(Engine::SceneObject& character, bool isMe) {
    if (!isMe) return character.Add<MoveController>();
    // Read only at creation, so a later change of the setting doesn't reach an existing character.
    if (SettingsController::controlType() == ControlType::Joystick)
        return character.Add<PlayerJoystickController>();
    return character.Add<PlayerTouchController>();
}

} // namespace GameCore::MoveControllerFactory
