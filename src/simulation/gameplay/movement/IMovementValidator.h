#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <any>

namespace GameCore::Common::Game {

/// Turns the step that a player wants to make into the step that the surroundings allow.
class IMovementValidator {
public:
    virtual ~IMovementValidator() = default;

    /// `controller` is a slot of the player's in which the validator may cache what it has looked up.
    virtual Point
    ValidateMovement(PlayerObject& player, Point movement, float deltaTime, std::any& controller) = 0;
};

/// Allows every step.
class BaseMovementValidator final : public IMovementValidator {
public:
    Point ValidateMovement(PlayerObject&, Point movement, float, std::any&) override { return movement; }
};

} // namespace GameCore::Common::Game
