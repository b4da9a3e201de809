#pragma once

#include "config/Table.h"

#include <cstdint>
#include <string>
#include <vector>

/// What the shop offers. The texts are ids of the products in their store.
namespace GameCore::Data {

/// Also a daily bonus.
struct SpecialOffer {
    std::int32_t id = 0;
    std::int32_t gold = 0;
    std::int32_t silver = 0;
    std::int32_t fragments = 0;
    std::int32_t exp = 0;
    std::int32_t group = 0; ///< 0 is free
    std::string googleId;
    std::int32_t condition = 0;
    Table<std::int32_t> items; ///< count by item
    std::vector<std::int32_t> characters;
    bool noAds = false;
};

struct AdsOffer {
    std::int32_t id = 0;
    std::string googleId;
    std::string appleId;
    std::int32_t gold = 0;
    bool disableAds = false;
};

struct NewBuyerOffer {
    std::int32_t id = 0;    ///< the gold pack's place in the shop, from 1
    std::int32_t bonus = 0; ///< percent more gold
};

struct NewPremium {
    std::int32_t id = 0;
    std::int32_t duration = 0; ///< days
    std::int32_t goldInstant = 0;
    std::int32_t goldDaily = 0;
    std::int32_t dailyItemsBonus = 0;
    std::int32_t matchRewardsBonus = 0;
    std::int32_t expBonus = 0;        ///< percent
    std::int32_t craftSpeedBonus = 0; ///< percent off the crafting time
    std::string product;
};

struct PremiumOffer {
    std::int32_t id = 0;
    std::int32_t group = 0;
    std::int32_t duration = 0;
    std::int32_t rewardBonus = 0;
    std::int32_t goldPrice = 0;
    std::string googleId;
};

} // namespace GameCore::Data
