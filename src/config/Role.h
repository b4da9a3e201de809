/*
 * Names the two roles and tests sets of them, held as one bit per role.
 */
#pragma once

#include <array>
#include <cstddef>
#include <string_view>

namespace GameCore::Data {

enum class Role { Survivor, Maniac };

constexpr auto EnumValues(Role) { return std::array{Role::Survivor, Role::Maniac}; }

constexpr std::string_view ToText(Role role) {
    // The enumerator is the index; a value outside the enum makes `at` throw.
    return std::array<std::string_view, 2>{"Survivor", "Maniac"}.at(static_cast<std::size_t>(role));
}

/// A set of roles.
enum class RoleFlags { None = 0, Survivor = 1, Maniac = 2, All = 3 };

constexpr RoleFlags ToFlag(Role role) {
    return role == Role::Survivor ? RoleFlags::Survivor
        : role == Role::Maniac    ? RoleFlags::Maniac
                                  : RoleFlags::None;
}

/// Whether all of `flags` are among `others`.
constexpr bool Is(RoleFlags flags, RoleFlags others) {
    // No bit of `flags` may lie outside `others`: Survivor in All gives 1 & ~3 = 0, true; All in
    // Survivor gives 3 & ~1 = 2, false. None is in every set.
    return (static_cast<int>(flags) & ~static_cast<int>(others)) == 0;
}
constexpr bool Contains(RoleFlags flags, RoleFlags others) { return Is(others, flags); }

} // namespace GameCore::Data
