/*
 * Turns the first touch into walking orders for the local player. Once that touch has hit the HUD,
 * or `Input` has returned true, `ignoreInputs` holds back the rest of the press until the finger
 * is lifted.
 */
#include "app/match/scene/input/InputController.h"

#include "app/match/scene/LevelController.h"
#include "engine/scene/Input.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/widgets/UIRoot.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

// Runs every frame, since the fixed steps would miss a tap that is shorter than one of them.
void InputController::onFrame() {
    const auto& touches = Engine::Input::Current().touches();
    if (touches.empty() || touches.front().phase == Engine::TouchPhase::Ended) {
        ignoreInputs = false;
        return;
    }
    const Engine::Vector2 point = touches.front().position;
    // The old value counts first, so a press that began on the HUD stays ignored when it slides
    // off.
    ignoreInputs = ignoreInputs || Engine::UIRoot::Current()->HitAt(point);
    if (!ignoreInputs) WalkTo(point);
}

void InputController::WalkTo(Engine::Vector2 screenPoint) {
    Data::PlayerObject* const me = LevelController::me();
    const auto hit = Engine::Physics::Raycast(
        Engine::Camera::Main()->ScreenPointToRay(screenPoint),
        Engine::Physics::Unlimited,
        Engine::Layers::Mask({"Floor", "Objects"}));
    // A ray that hits nothing leaves the flag alone, so the next frame tries again.
    if (me && hit) ignoreInputs = me->playerMovement->Input(Tools::Point::FromScene(hit->point));
}

} // namespace GameCore
