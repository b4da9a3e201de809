/*
 * Defines the states and activities of a player together with their display texts. The texts are
 * found by the enumerator's numeric value, so each array must keep the order of its enum.
 */
#pragma once

#include "simulation/fwd.h"

#include <array>
#include <string_view>

namespace GameCore::Data {

/// A player's condition. Of those that its effects claim, the largest holds.
enum class PlayerState { Normal, Adrenaline, Wounded, Stunned, Locked, Dead, Escaped, Disconnected };

constexpr auto EnumValues(PlayerState) {
    using enum PlayerState;
    // The array's size is deduced, so the compiler does not notice a state that is missing here.
    return std::array{Normal, Adrenaline, Wounded, Stunned, Locked, Dead, Escaped, Disconnected};
}

// A value outside the enum makes at() throw std::out_of_range.
constexpr std::string_view ToText(PlayerState state) {
    return std::array{
        "Normal", "Adrenaline", "Wounded", "Stunned", "Locked", "Dead", "Escaped", "Disconnected"}
        .at(static_cast<std::size_t>(state));
}

enum class PlayerActivity { Idle, Free, Heal, Repair, Open };

constexpr std::string_view ToText(PlayerActivity activity) {
    return std::array{"Idle", "Free", "Heal", "Repair", "Open"}.at(static_cast<std::size_t>(activity));
}

} // namespace GameCore::Data
