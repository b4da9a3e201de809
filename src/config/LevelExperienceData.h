#pragma once

#include <cstdint>

namespace GameCore::Data {

class Config;

struct CurrencyReward {
    std::int32_t gold = 0;
    std::int32_t silver = 0;
    std::int32_t exp = 0;
    std::int32_t fragments = 0;
};

/// A level of the player's profile.
struct LevelExperienceData {
    std::int32_t id = 0;
    std::int32_t experience = 0; ///< required to complete the level
    CurrencyReward rewards;      ///< for reaching it
};

struct ProfileLevelUpReward {
    std::int32_t Level = 0;
    CurrencyReward currencyReward; ///< nothing for a level that isn't configured

    static ProfileLevelUpReward GetRewardForProfileLevelUp(const Config& config, std::int32_t level);
};

} // namespace GameCore::Data
