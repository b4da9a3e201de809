/*
 * Names the places in the game that ask for an ad and the ways in which a show can end, with the
 * text for each place.
 */
#pragma once

#include <array>
#include <cstddef>
#include <string_view>

namespace GameCore {

// The values index the names in `ToText`, so both lists need the same order; insert a placement at
// the same position in each.
enum class AdsPlacement {
    MatchReward,
    CharacterLevelBoost,
    PerkLevelBoost,
    ItemLevelBoost,
    CraftLevelBoost,
    ItemBoost,
    DailyBonus,
    DailyGift,
    DailyQuest,
    SkipStoryQuest,
    SkipDailyQuest,
    GoldenLockpick,
    MassacrePotion,
    Bonus,
    MatchLose,
};

/// The name that analytics and the ad SDK see.
constexpr std::string_view ToText(AdsPlacement placement) {
    constexpr auto names = std::to_array<std::string_view>(
        {"MatchReward",
         "CharacterLevelBoost",
         "PerkLevelBoost",
         "ItemLevelBoost",
         "CraftLevelBoost",
         "ItemBoost",
         "DailyBonus",
         "DailyGift",
         "DailyQuest",
         "SkipStoryQuest",
         "SkipDailyQuest",
         "GoldenLockpick",
         "MassacrePotion",
         "Bonus",
         "MatchLose"});
    // A placement without a name makes `at` throw `std::out_of_range`.
    return names.at(static_cast<std::size_t>(placement));
}

/// An interstitial that the player closes ends as `Skipped`.
enum class AdsResult { Finished, Skipped, Failed };

} // namespace GameCore
