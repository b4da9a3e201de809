#pragma once

#include "simulation/fwd.h"

#include <array>
#include <string_view>

namespace GameCore::Data {

/// A player's condition. Of those that its effects claim, the largest holds.
enum class PlayerState { Normal, Adrenaline, Wounded, Stunned, Locked, Dead, Escaped, Disconnected };

enum class PlayerActivity { Idle, Free, Heal, Repair, Open };

constexpr std::string_view ToText(PlayerActivity activity) {
    return std::array{"Idle", "Free", "Heal", "Repair", "Open"}.at(static_cast<std::size_t>(activity));
}

} // namespace GameCore::Data
