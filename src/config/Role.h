#pragma once

#include <array>
#include <cstddef>
#include <string_view>

namespace GameCore::Data {

enum class Role { Survivor, Maniac };

constexpr auto EnumValues(Role) { return std::array{Role::Survivor, Role::Maniac}; }

constexpr std::string_view ToText(Role role) {
    return std::array<std::string_view, 2>{"Survivor", "Maniac"}.at(static_cast<std::size_t>(role));
}

} // namespace GameCore::Data
