#pragma once

#include "simulation/gameplay/movement/IMovementValidator.h"

namespace GameCore {

/// Resolves each step of each player against the colliders of the scene, and moves its character by the
/// result.
class CharacterControllerMovementValidator final : public Common::Game::IMovementValidator {
public:
    Tools::Point ValidateMovement(
        Data::PlayerObject& player, Tools::Point movement, float deltaTime, std::any& controller) override;
    /// Without `apply` the character stays where it is.
    static Tools::Point
    ValidateMovement(Data::PlayerObject& player, Tools::Point movement, float deltaTime, bool apply);
};

} // namespace GameCore
