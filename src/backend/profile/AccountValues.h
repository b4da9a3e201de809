#pragma once

#include "backend/model/ISerializable.h"
#include "backend/model/Records.h"
#include "backend/model/SavedCell.h"
#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"

#include <cstdint>

namespace GameCore::Data {

/// The single values of the profile. Countdowns are in seconds, and go on below 0.
class AccountValues : public ISerializable {
public:
    const ICell<std::int64_t>& UserId() const { return userId; }
    const ICell<Engine::Text>& UserName() const { return userName; }
    const ICell<int>& Gold() const { return gold; }
    /// Shows a change before the backend reports it. The next answer replaces it.
    void ChangeGold(int delta);
    const ICell<int>& Silver() const { return silver; }
    const ICell<int>& Level() const { return level; }
    const ICell<int>& Exp() const { return exp; }
    const ICell<bool>& IsAdmin() const { return isAdmin; }
    const ICell<bool>& IsNewbie() const { return isNewbie; }
    const ICell<int>& LifetimeDays() const { return lifetimeDays; }
    const ICell<int>& ConvertGold() const { return convertGold; }

    // Matches

    const ICell<int>& BotLevelSurvivor() const { return botLevelSurvivor; }
    const ICell<int>& BotLevelManiac() const { return botLevelManiac; }
    const ICell<int>& UnlockedMaps() const { return unlockedMaps; }
    const ICell<int>& DailyGoldAvailable() const { return dailyGoldAvailable; }
    const ICell<int>& HasSlotTimeRemaining() const { return hasSlotTimeRemaining; }
    const ICell<bool>& GoldenLockpick() const { return goldenLockpick; }
    const ICell<bool>& MassacrePotion() const { return massacrePotion; }

    // Ads

    const ICell<bool>& AdsAvailable() const { return adsAvailable; }
    const ICell<bool>& DoubleRewardAvailable() const { return doubleRewardAvailable; }
    const ICell<bool>& CanGetDailyBonusForAds() const { return canGetDailyBonusForAds; }
    const ICell<int>& AdsWatched() const { return adsWatched; }
    const ICell<bool>& NoAds() const { return noAds; }

    // Offers

    const ICell<bool>& CanUnlockForGold() const { return canUnlockForGold; }
    const ICell<int>& PremiumTimeRemaining() const { return premiumTimeRemaining; }
    const ICell<bool>& PremiumActive() const { return premiumActive; }
    const ICell<bool>& PremiumRewardAvailable() const { return premiumRewardAvailable; }
    const ICell<int>& NewPremiumTimeRemaining() const { return newPremiumTimeRemaining; }
    const ICell<bool>& NewPremiumActive() const { return newPremiumActive; }
    /// Ends three days after this device's first sync. The main menu shows `LimitedSpecialOffers` instead.
    const ICell<int>& SuperOfferTimeRemaining() const { return superOfferTimeRemaining; }

    void PrepareBeforeSaving() override { SaveCells(userId, userName, gold); }
    void PrepareAfterLoading() override { RestoreCells(userId, userName, gold); }

protected:
    AccountValues();
    ~AccountValues() override = default;

    void SyncAccount(const Net::Rest::StateUser& user);

private:
    ProfileModel::SavedCell<std::int64_t> userId;
    ProfileModel::SavedCell<Engine::Text> userName;
    ProfileModel::SavedCell<int> gold;
    Cell<int> silver, level, exp, lifetimeDays, convertGold;
    Cell<bool> isAdmin, isNewbie;

    Cell<int> botLevelSurvivor, botLevelManiac, unlockedMaps, dailyGoldAvailable, syncedSlotTime;
    Cell<bool> goldenLockpick, massacrePotion;
    DerivedCell<int> hasSlotTimeRemaining;

    Cell<bool> adsAvailable, doubleRewardAvailable, canGetDailyBonusForAds, noAds;
    Cell<int> adsWatched;

    Cell<bool> canUnlockForGold, premiumRewardAvailable;
    Cell<int> syncedPremiumTime, syncedNewPremiumTime, syncedSuperOfferTime;
    DerivedCell<int> premiumTimeRemaining, newPremiumTimeRemaining, superOfferTimeRemaining;
    DerivedCell<bool> premiumActive, newPremiumActive;
};

} // namespace GameCore::Data
