#pragma once

#include <array>
#include <string_view>

namespace GameCore::Common::Game::Abilities {

/// How far a player's use of an ability has come. On the host only `None`, `MovingToUsePosition` and `Using`
/// occur; the other states belong to clients that wait for it.
enum class AbilityStates {
    None,
    MovingToUsePosition,
    WaitingForServerApproval,
    Using,
    WaitingForHitResult,
    ApplyingHitResult,
    Repeating,
};

constexpr bool IsPastMoving(AbilityStates state) { return state > AbilityStates::MovingToUsePosition; }

constexpr std::string_view ToText(AbilityStates state) {
    constexpr std::array names{
        "None",
        "MovingToUsePosition",
        "WaitingForServerApproval",
        "Using",
        "WaitingForHitResult",
        "ApplyingHitResult",
        "Repeating"};
    return names.at(static_cast<std::size_t>(state));
}

} // namespace GameCore::Common::Game::Abilities
