/*
 * Tries a step on the capsule of the player's current view and returns how far the colliders let
 * it go. Both overloads end in `Walk`: one keeps the capsule in the caller's `controller` to save
 * the lookup, the other looks it up at each call.
 */
#include "app/match/scene/input/CharacterControllerMovementValidator.h"

#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ViewsController.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/physics/Physics.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {
namespace {

using CapsuleHandle = Engine::Handle<Engine::CapsuleController>;

CapsuleHandle CapsuleOf(const Data::PlayerObject& player) {
    const auto view = LevelController::GetMoveController(player.instanceId);
    return view ? view->viewsController->CurrentView()->capsule : nullptr;
}

Tools::Point Walk(const CapsuleHandle& capsule, Tools::Point movement, float deltaTime, bool apply) {
    if (!capsule) return {}; // the player's view has been removed
    // A downward pull is part of the same move, so that the character follows ground that drops.
    const Engine::Vector3 fall =
        (Engine::Vector3::Up * capsule->stepOffset + Engine::Physics::Gravity) * deltaTime;
    const Engine::Vector3 moved = capsule->TryMove(GeomUtils::Convert2DToTopDown(movement) + fall);
    Engine::Transform& character = capsule->object()->parent()->transform();
    // The capsule's parent is what gets moved. Without `apply` the result is only returned.
    if (apply) character.position(character.position() + moved);
    return Tools::Point::FromScene(moved);
}

} // namespace

Tools::Point CharacterControllerMovementValidator::ValidateMovement(
    Data::PlayerObject& player, Tools::Point movement, float deltaTime, std::any& controller) {
    // An empty handle is kept too, and `Walk` answers it with no movement. The cast below throws
    // if the caller has stored another type.
    if (!controller.has_value()) controller = CapsuleOf(player);
    return Walk(std::any_cast<CapsuleHandle&>(controller), movement, deltaTime, true);
}

Tools::Point CharacterControllerMovementValidator::ValidateMovement(
    Data::PlayerObject& player, Tools::Point movement, float deltaTime, bool apply) {
    return Walk(CapsuleOf(player), movement, deltaTime, apply);
}

} // namespace GameCore
