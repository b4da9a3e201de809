#pragma once

#include "config/Role.h"

/// The one item of each role that only a watched ad gives. It is never crafted or kept in stock.
namespace GameCore::Data::AdItems {

inline constexpr int GoldenLockpick = 14;
inline constexpr int MassacrePotion = 114;

constexpr int Of(Role role) { return role == Role::Maniac ? MassacrePotion : GoldenLockpick; }

constexpr bool Contains(int itemId) { return itemId == GoldenLockpick || itemId == MassacrePotion; }

} // namespace GameCore::Data::AdItems
