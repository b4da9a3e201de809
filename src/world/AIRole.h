#pragma once

#include <array>
#include <cstddef>
#include <string_view>

namespace GameCore::Data {

/// What a bot cares for most. Maniacs have one such character, survivors four.
enum class AIRole { Maniac, Doctor, Savior, Engineer, Rogue };

constexpr auto EnumValues(AIRole) {
    return std::array{AIRole::Maniac, AIRole::Doctor, AIRole::Savior, AIRole::Engineer, AIRole::Rogue};
}

constexpr std::string_view ToText(AIRole role) {
    return std::array<std::string_view, 5>{"Maniac", "Doctor", "Savior", "Engineer", "Rogue"}.at(
        static_cast<std::size_t>(role));
}

} // namespace GameCore::Data
