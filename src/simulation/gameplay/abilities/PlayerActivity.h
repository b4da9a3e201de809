#pragma once

#include <array>
#include <string_view>

namespace GameCore::Common::Game::Abilities {

/// The long action that a player is seen doing.
enum class PlayerActivity { Idle, Free, Heal, Repair, Open };

constexpr std::string_view ToText(PlayerActivity activity) {
    constexpr std::array names{"Idle", "Free", "Heal", "Repair", "Open"};
    return names.at(static_cast<std::size_t>(activity));
}

} // namespace GameCore::Common::Game::Abilities
