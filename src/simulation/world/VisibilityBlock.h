#pragma once

#include "simulation/fwd.h"

#include <string>

namespace GameCore::Common::Game {

/// What stands between a seer and a target; flags.
enum class VisibilityBlock {
    None = 0,
    Walls = 1,
    Doors = 2,
    Obstacles = 4,
    WallsTransparent = 8,
    DoorsTransparent = 16,
    ThorwableBlock = 32,
    OutOfRange = 64,
    Invisibility = 128,

    VisionBlock = Walls | Doors | OutOfRange,
    FreeBlock = VisionBlock,
    AbilityBlockWithoutDoors = Walls | WallsTransparent | OutOfRange | Invisibility,
    AbilityBlock = AbilityBlockWithoutDoors | Doors | DoorsTransparent,
    ThrowAbilityBlock = AbilityBlock | ThorwableBlock,
};

constexpr VisibilityBlock operator|(VisibilityBlock a, VisibilityBlock b) {
    return static_cast<VisibilityBlock>(static_cast<int>(a) | static_cast<int>(b));
}

/// The names of its flags: "Walls, OutOfRange".
std::string ToText(VisibilityBlock code);

/// Whether the code has any flag of the mask.
constexpr bool IsBlocked(VisibilityBlock code, VisibilityBlock mask) {
    return (static_cast<int>(code) & static_cast<int>(mask)) != 0;
}

/// The collision layers that the scene's ray casts report.
enum class PhysicsLayers {
    None = 0,
    Walls = 1,
    Doors = 2,
    Obstacles = 4,
    WallsTransparent = 8,
    DoorsTransparent = 16,
    ThorwableBlock = 32,
};

} // namespace GameCore::Common::Game
