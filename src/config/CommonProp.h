#pragma once

#include <cstdint>

namespace GameCore::Data {

/// Single settings. The configuration may hold others, which have no name here.
enum class CommonProp : std::int32_t {
    UpgradeSpeedUpPrice = 1,
    UpgradeForceCompletePrice = 2,
    StartGold = 3,
    StartSilver = 4,
    UpgradeSpeedUpTimeAds = 5,
    MaxAdsDaily = 6,
    LevelUpFragments = 7,
    RewardBonusForAds = 8,
    DoubleRewardAdsTime = 9,
    ExchangeSilverRate = 10,
    ItemLevelsFloatPrecision = 11, ///< the factor by which item levels' numbers are multiplied on the wire
    AdsMatchRewardAB = 12,
    AdsBoostAB = 13,
    CharacterUnlockPrice = 14,
    ItemUnlockPrice = 15,
    DailyGoldLimit = 16,
    DailyOfferForAdsAB = 17,
    DailyOfferRepeatsAB = 18,
    FragmentsOfferLimit = 19,
    ItemsOfferGroupAB = 20,
    ItemsOfferItemLevel = 21,
    PremiumOfferGroupAB = 22,
    ManiacExpToShowRateUs = 23,
    AdsAB = 25,
    DailyQuestsX2 = 26,
    DailyQuestsX3 = 27,
    LevelUpGoldStepAB = 28,
};

/// Has no name in the protocol. Compares ways of advertising: the SDK's placement names end with its value, 1
/// omits the advert after a lost match, and 2 offers free gifts.
inline constexpr CommonProp AdsGroupAB{33};

} // namespace GameCore::Data
