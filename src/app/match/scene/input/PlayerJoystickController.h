#pragma once

#include "app/match/views/MoveController.h"
#include "tools/geometry/Point.h"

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
    Tools::Point heading{1, 0}; // of the last steered step; the facing has only its whole degrees
};

} // namespace GameCore
