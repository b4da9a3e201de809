#pragma once

#include <cstdint>

namespace GameCore::Common::Game::Effects {

/// Selects the icon, colour and text of an effect. Several classes share one.
enum class EffectType : std::int32_t {
    Adrenaline = 0,
    Wounded = 1,
    Locked = 2,
    Dead = 3,
    Escaped = 4,
    Assistance = 5,
    BloodThirst = 6,
    EnergyDrink = 7,
    Stunned = 8,
    Slow = 9,
    Fury = 10,
    Heart = 11,
    Invisibility = 12,
    Madness = 13,
    HolyWater = 14,
    ShowManiac = 15,
    ShowSurvivor = 16,
    Loneliness = 17,
    BloodRage = 18,
    Camper = 19,
    HealItem = 20,
    HealItemSmall = 21,
    RepairItem = 22,
    UnlockItem = 23,
    Flashlight = 24,
    Mask = 25,
    Fear = 26,
    AuraOfWisdom = 27,
    ManiacSlowdown = 28,
    InvisibleProtection = 29,
};

} // namespace GameCore::Common::Game::Effects
