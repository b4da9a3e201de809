/*
 * Steers the local player with the stick on the screen. `FollowJoystick` runs before the base
 * class's frame and passes a deflected stick to `Steer`, which sets a new target a short way ahead
 * each time, and a resting one to `Rest`, which ends leftover movement. Behind a gate the stick
 * has no effect, and the listener from `AfterInit` sends a survivor to the exit.
 */
#include "app/match/scene/input/PlayerJoystickController.h"

#include "app/match/hud/UIMap.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/rendering/Camera.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>

namespace GameCore {
namespace {

using Common::Game::PlayerMovement;
using Common::Game::StopReason;

constexpr float SteeringRate = 8;
constexpr float GreatestTurn = 170; // between opposite directions an interpolation doesn't turn at all

std::int16_t FacingAlong(Tools::Point direction) {
    return static_cast<std::int16_t>(Engine::Truncate(direction.Direction()));
}

/// One step of a turn. `from` has the length 1.
Tools::Point Bend(Tools::Point from, Tools::Point to, float t) {
    const float turn = Engine::Mathf::DeltaAngle(from.Direction(), to.Direction());
    // A turn of 175 has an excess of 5, which is taken off `to`. Up to 170 either way the excess
    // is 0 and `to` stays as it is.
    const float excess = turn - std::clamp(turn, -GreatestTurn, GreatestTurn);
    return Engine::Mathf::Lerp(from, to.Rotate(-excess), t);
}

/// With the stick at rest, the player walks on only toward the target of an ability.
void Rest(Data::PlayerObject& me) {
    const auto& abilities = *me.playerAbilities;
    PlayerMovement& movement = *me.playerMovement;
    if (abilities.CurrentAbilityState.value() == Common::Game::Abilities::AbilityStates::MovingToUsePosition)
        return;
    if (abilities.CurrentAbility.value()) {
        movement.StopMovement(StopReason::ChoseAnotherPath);
        const Data::GameInstance* const target = abilities.CurrentAbilityTarget.value();
        if (target && target != &me)
            movement.SetRotation(FacingAlong(target->GetPosition() - movement.localPosition().value()));
    }
    if (movement.followingPath()) movement.StopMovement(StopReason::ArrivedAtPathEndPoint);
}

} // namespace

void PlayerJoystickController::AfterInit() {
    joystick = UI::UIMap::inst()->joystick;
    joystick->object()->active(true);

    Data::PlayerObject& me = *playerObject();
    if (me.IsManiac()) return;
    const auto walkToExit = [&me](const Data::Gate* gate) {
        if (gate) me.playerMovement->Input(gate->exit()->GetPosition());
    };
    // The listener refers to `me`, so it is tied to the player's own `tails` and not to this view.
    me.IsBehindGates->ListenUpdates(walkToExit).AddTo(me.tails);
}

void PlayerJoystickController::onFrame() {
    Data::PlayerObject& me = *playerObject();
    // This skips the base class's frame as well, until the start timer has run down.
    if (me.Disposed() || me.startTimer.value() > 0) return;
    FollowJoystick(me);
    MoveController::onFrame();
}

void PlayerJoystickController::onDestroy() {
    if (joystick) joystick->object()->active(false);
    MoveController::onDestroy();
}

void PlayerJoystickController::FollowJoystick(Data::PlayerObject& me) {
    PlayerMovement& movement = *me.playerMovement;
    // Read before the calls below can stop the movement, since `Steer` has to know whether the
    // player was already walking.
    const bool wasMoving = movement.StillMoving();
    const bool isBehindGates = me.IsBehindGates->value() != nullptr;
    const Engine::Vector2 thumb = joystick->GetTouchPosition();
    const Tools::Point stick{thumb.x, -thumb.y};
    const bool isDeflected = !isBehindGates && stick.Length() > 0;

    if (isDeflected) me.playerAbilities->TryCancelCurrentAbilityFromJoystick();
    // Written before the return below, so it follows the stick even while the player is recovering
    // or has no speed.
    movement.MovingInput = isDeflected;
    if (isBehindGates || me.isRecovering() || me.speed.value() <= 0) return;
    if (isDeflected)
        Steer(movement, stick, wasMoving);
    else
        Rest(me);
}

void PlayerJoystickController::Steer(PlayerMovement& movement, Tools::Point stick, bool wasMoving) {
    const Engine::Transform& camera =
        LevelController::instance()->cameraController->dynamicCamera->transform();
    const Tools::Point wanted = stick.Rotate(camera.eulerAngles().y);
    const std::int16_t facing = movement.localRotation().value();
    // `heading` keeps the fraction that the rotation drops: 45.7 matches a facing of 45 and stays,
    // but a facing of 90 replaces it.
    if (facing != FacingAlong(heading)) heading = Tools::Point::FromAngle(facing); // turned by something else
    // From a standstill the player faces the wanted way at once. While walking, about 0.13 of the
    // way is covered per frame at 60 frames a second.
    heading = wasMoving ? Bend(heading.Normalize(), wanted, SteeringRate * clock().frameTime()) : wanted;

    movement.StopMovement(StopReason::UsedJoystick);
    movement.SetFinalTarget(movement.localPosition().value() + heading);
    movement.SetRotation(FacingAlong(heading));
}

} // namespace GameCore
