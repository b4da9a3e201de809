/*
 * Names the cooldown groups: item classes hand one to their base constructor, and PlayerItems
 * checks that group's remaining time before it lets an item without auto-cast be used.
 */
#pragma once

#include <cstdint>

namespace GameCore::Common::Game::Items {

/// The groups of items that share a cooldown.
enum class ItemGroupTypes : std::int32_t {
    NoCooldown = 0,
    Survivor_Grenade = 1,
    Survivor_Compass = 2,
    Survivor_Stimulator = 3,
    Survivor_Invisibility = 4,
    Survivor_HolyWater = 5,
    Survivor_Flashlight = 6,
    Survivor_HealItem = 7,
    Survivor_RepairItem = 8,
    Survivor_UnlockItem = 9,
    Maniac_Stone = 10,
    Maniac_Knife = 11,
    Maniac_Spear = 12,
    Maniac_Compass = 13,
    Maniac_Stimulator = 14,
    Maniac_Mask = 15,
    Maniac_Invisiblity = 16,
    Maniac_Heart = 17,
};

} // namespace GameCore::Common::Game::Items
