/*
 * Copies the account's values from a user record into cells and derives countdowns from them.
 * SyncAccount writes the remaining seconds into the synced cells, which feed the countdowns and
 * the two premium flags set up in the constructor. The super offer is the exception: its end is
 * kept in the preferences, and each sync works out the seconds left.
 */
#include "backend/profile/AccountValues.h"

#include "backend/common/DateTicks.h"
#include "backend/common/StoredInteger.h"
#include "backend/common/TimerInstance.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/TimeSource.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Map.h"

#include <algorithm>

namespace GameCore::Data {
namespace {

constexpr std::string_view SuperOfferKey = "SuperOfferEndTime";
constexpr std::int64_t SuperOfferSeconds = 3 * 24 * 60 * 60;

// A level of 0 becomes 1, and 12 becomes 9.
int ClampBotLevel(int level) { return std::clamp(level, 1, 9); }

/// Stores the end time if there is none yet.
int SecondsUntilSuperOfferEnds() {
    constexpr std::int64_t second = Engine::TimeSource::TicksPerSecond;
    // The stored end is in ticks of this same local clock, so both must change together.
    const std::int64_t now = DateTicks::LocalNow();
    std::optional<std::int64_t> end = StoredInteger<std::int64_t>(SuperOfferKey);
    // Whether the end has passed isn't checked here, so a past end that is accepted gives a
    // negative result.
    if (!end || !DateTicks::IsValid(*end)) {
        end = now + SuperOfferSeconds * second;
        Engine::Preferences::Current().SetText(SuperOfferKey, std::to_string(*end));
        Engine::Preferences::Current().Save();
    }
    // A gap of 90.5 seconds' worth of ticks gives 90.
    return Engine::Truncate(static_cast<double>(*end - now) / second);
}

} // namespace

AccountValues::AccountValues() {
    const TimerInstance& timer = TimerInstance::Inst();
    hasSlotTimeRemaining = timer.Countdown(syncedSlotTime);
    premiumTimeRemaining = timer.Countdown(syncedPremiumTime);
    newPremiumTimeRemaining = timer.Countdown(syncedNewPremiumTime);
    superOfferTimeRemaining = timer.Countdown(syncedSuperOfferTime);

    const auto isRunning = [](int seconds) { return seconds > 0; };
    // The flags read the countdowns, not the synced cells, so they turn false at 0 without a sync.
    premiumActive = Map(premiumTimeRemaining, isRunning);
    newPremiumActive = Map(newPremiumTimeRemaining, isRunning);
}

void AccountValues::ChangeGold(int delta) {
    // The sum is formed in double, where two ints can't overflow. It holds only until the next
    // sync, which overwrites the gold.
    gold.value(Engine::Truncate(static_cast<double>(gold.value()) + delta));
}

void AccountValues::SyncAccount(const Net::Rest::StateUser& user) {
    userId.value(user.id());
    userName.value(user.name());
    gold.value(user.balance().gold());
    silver.value(user.balance().silver());
    level.value(user.level());
    exp.value(user.experience());
    isAdmin.value(user.isadmin());
    isNewbie.value(user.newbie());
    botLevelSurvivor.value(ClampBotLevel(user.botlevelsurvivor()));
    botLevelManiac.value(ClampBotLevel(user.botlevelmaniac()));
    adsAvailable.value(user.adsavailable());
    doubleRewardAvailable.value(user.doublerewardavailable());
    canUnlockForGold.value(user.canunlockforgold());
    dailyGoldAvailable.value(user.dailygoldavailable());
    syncedSlotTime.value(user.hasslottimeremaining());
    canGetDailyBonusForAds.value(user.getdailybonusforads());
    lifetimeDays.value(user.lifetimedays());
    syncedPremiumTime.value(user.premiumtimeremaining());
    premiumRewardAvailable.value(user.premiumrewardavailable());
    syncedNewPremiumTime.value(user.newpremiumtimeremaining());
    adsWatched.value(user.adswatched());
    unlockedMaps.value(user.unlockedmaps());
    convertGold.value(user.convertgold());
    noAds.value(user.noads());
    goldenLockpick.value(user.goldenlockpick());
    massacrePotion.value(user.massacrepotion());
    syncedSuperOfferTime.value(SecondsUntilSuperOfferEnds());
}

} // namespace GameCore::Data
