#pragma once

#include "config/Role.h"

namespace GameCore::Data {

/// A set of roles.
enum class RoleFlags { None = 0, Survivor = 1, Maniac = 2, All = 3 };

constexpr RoleFlags ToFlag(Role role) {
    return role == Role::Survivor ? RoleFlags::Survivor
        : role == Role::Maniac    ? RoleFlags::Maniac
                                  : RoleFlags::None;
}

/// Whether all of `flags` are among `others`.
constexpr bool Is(RoleFlags flags, RoleFlags others) {
    return (static_cast<int>(flags) & ~static_cast<int>(others)) == 0;
}
constexpr bool Contains(RoleFlags flags, RoleFlags others) { return Is(others, flags); }

} // namespace GameCore::Data
