#pragma once

#include "app/client/views/MoveController.h"

namespace GameCore {

namespace UI {
class UIJoyStick;
}

/// The view of a local player who steers with the HUD's joystick.
class PlayerJoystickController final : public MoveController {
private:
    void AfterInit() override;
    void onFrame() override;
    void onDestroy() override;

    void FollowJoystick(Data::PlayerObject& me);
    void Steer(Common::Game::PlayerMovement& movement, Tools::Point stick, bool wasMoving);

    Engine::Handle<UI::UIJoyStick> joystick;
};

} // namespace GameCore
