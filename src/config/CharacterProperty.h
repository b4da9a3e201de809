#pragma once

#include "config/CharacterAttribute.h"

#include <cstdint>
#include <string>

namespace GameCore::Data {

/// The numbers that the match rules read from a player. From 101 on they belong to the maniac, from 201 on to
/// both roles.
enum class CharacterPropertyEnum : std::int32_t {
    NoProperty = 0,
    free = 1,
    open_gate = 2,
    step_time = 3,
    step_wounded_time = 4,
    repair = 5,
    heal = 6,
    heal_self = 7,
    death_time = 8,
    critical_avoid = 9,
    scream_pain_chance = 10,
    scream_fear_chance = 11,
    explosion_chance = 12,
    adrenaline_speed = 13,
    wounded_speed = 14,
    recover = 15,
    dodge_chance = 16,
    exp_bonus_free = 17,
    exp_bonus_escape_self = 18,
    exp_bonus_escape_other = 19,
    exp_bonus_heal = 20,
    exp_bonus_repair = 21,
    adrenaline_duration = 22,
    loneliness_power = 23,
    grenade_duration = 24,
    unlock_chance = 25,
    break_door = 101,
    break_generator = 102,
    break_gate = 103,
    critical = 104,
    wounds = 105,
    death_speedup = 106,
    repression = 107,
    fear = 108,
    pursuit = 109,
    steps_speedup = 110,
    steps_slowdown = 111,
    hit_recover_time = 112,
    teleport_time = 113,
    speed = 201,
    exp = 202,
    slot = 203,
    item_cd = 204,
    slow = 205,
};

/// How a property is computed.
struct CharacterProperty {
    std::int32_t id = 0;
    std::string name;
    CharacterAttributeEnum attr =
        CharacterAttributeEnum::NoAttribute; ///< the attribute that raises the property
    float coef = 0;                          ///< the gain per attribute point
    std::int32_t cost = 0;                   ///< work that one action takes
    float min = 0;                           ///< applies only with an attribute
    float max = 0;                           ///< 0 is no limit
};

} // namespace GameCore::Data
