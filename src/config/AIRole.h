#pragma once

#include <array>
#include <cstddef>
#include <string>
#include <string_view>

namespace GameCore::Data {

/// A bot's personality. Maniacs have one, survivors four.
enum class AIRole { Maniac, Doctor, Savior, Engineer, Rogue };

constexpr auto EnumValues(AIRole) {
    return std::array{AIRole::Maniac, AIRole::Doctor, AIRole::Savior, AIRole::Engineer, AIRole::Rogue};
}

constexpr std::string_view ToText(AIRole role) {
    return std::array<std::string_view, 5>{"Maniac", "Doctor", "Savior", "Engineer", "Rogue"}.at(
        static_cast<std::size_t>(role));
}

/// Returns the role's number, the prefix of a survivor bot's action names.
inline std::string ToSurvDebug(AIRole role) { return std::to_string(static_cast<int>(role)); }

} // namespace GameCore::Data
