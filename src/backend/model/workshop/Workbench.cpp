/*
 * Computes a workbench's production from a few synced values. OnSync writes the item, weight level
 * and start time; the derived cells set up in the constructor combine them with the timer, premium
 * and the workshop upgrade into period, elapsed time, piece count, capacity and state.
 */
#include "backend/model/workshop/Workbench.h"

#include "backend/common/TimerInstance.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/math/Numbers.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Merge.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace GameCore::Data::ProfileModel {
namespace {

const Common::Game::Items::ItemData* CraftedItem(int itemId) {
    return itemId < 1 ? nullptr : Config::Inst().Items.Find(itemId);
}

int PiecesThatFit(int weightLevel, int itemId) {
    const auto* item = CraftedItem(itemId);
    const WorkbenchLevel* level = Config::Inst().WorkbenchWeightLevels.Find(weightLevel);
    if (!item || !level) return 0;
    // A level value of 10 and an item weight of 3 give 3.33, so 3 whole pieces fit.
    return Engine::Truncate(std::floor(static_cast<float>(level->value) / static_cast<float>(item->weight)));
}

int PeriodSeconds(int itemId, bool premium) {
    const auto* item = CraftedItem(itemId);
    if (!item) return std::numeric_limits<int>::max();
    const NewPremium* bonus = premium ? Config::Inst().newPremium.Find(1) : nullptr;
    const float factor = bonus ? 1 - static_cast<float>(bonus->craftSpeedBonus) / 100 : 1;
    // A creationTime of 10 with a craftSpeedBonus of 25 gives 10 * 60 * 0.75 = 450 seconds. A
    // fraction of a second is rounded up.
    return Engine::Truncate(std::ceil(static_cast<float>(item->creationTime) * 60 * factor));
}

int SecondsBetween(std::int64_t start, std::int64_t now) {
    return Engine::Truncate(static_cast<double>(now) - static_cast<double>(start));
}

// With a period of 60, 130 elapsed seconds leave 60 - 10 = 50, and exactly 120 leave 60, not 0.
// The check keeps a period of 0 out of the modulo.
int SecondsToNextPiece(int elapsed, int period) {
    return period > 0 ? Engine::Truncate(static_cast<double>(period) - elapsed % period) : 0;
}

// 130 seconds at a period of 60 make 2 pieces, or 1 if only 1 fits.
int FinishedPieces(int elapsed, int period, int most) {
    return std::min(period > 0 ? elapsed / period : 0, most);
}

// The order of the checks decides: an item makes the bench busy even if an upgrade is given or it
// is locked.
WorkbenchState StateOfBench(bool unlocked, const Upgrade* upgrade, int itemId) {
    if (itemId >= 1) return WorkbenchState::Busy;
    if (upgrade) return WorkbenchState::Upgrade;
    return unlocked ? WorkbenchState::Free : WorkbenchState::Locked;
}

} // namespace

Workbench::Workbench(int number, Profile& profile) : BaseElement(number) {
    DeriveProduction(profile.NewPremiumActive());
    DeriveState(profile.Upgrades().GetUpgrade(UpgradeGroup::WorkshopUpgradeGroup));
}

void Workbench::DeriveProduction(const ICell<bool>& premium) {
    createTime = Merge(itemId, premium, &PeriodSeconds);
    elapsedTimeTotal = Merge(startTime, TimerInstance::Inst().Timer(), &SecondsBetween);
    timeLeft = Merge(elapsedTimeTotal, createTime, &SecondsToNextPiece);
    maxCount = Merge(weightLevel, itemId, &PiecesThatFit);
    itemsCount = Merge(elapsedTimeTotal, createTime, maxCount, &FinishedPieces);
    atMaxCapacity = Merge(itemsCount, maxCount, [](int count, int most) { return count >= most; });
    isProducingItem = Merge(itemId, atMaxCapacity, [](int item, bool full) { return item > 0 && !full; });
}

void Workbench::DeriveState(Upgrade& upgrade) {
    // The upgrade's data is compared with the bench number, so an upgrade of another bench leaves
    // this one null.
    currentUpgrade = Merge(upgrade.Type(), upgrade.Data(), [this, &upgrade](UpgradeType type, int bench) {
        return type == UpgradeType::WorkbenchWeightUpgradeType && bench == Id() ? &upgrade : nullptr;
    });
    currentState = Merge(unlocked, currentUpgrade, itemId, &StateOfBench);
}

void Workbench::OnSync(const Net::Rest::StateWorkbench& state) {
    // Any record unlocks the bench, and no sync locks it again.
    unlocked.value(true);
    itemId.value(state.itemid());
    weightLevel.value(state.weightlevel());
    startTime.value(state.starttime());
    created.value(state.created());
}

void Workbench::Reset() {
    ResetCells(unlocked, itemId, weightLevel, startTime);
    created.value(0);
}

} // namespace GameCore::Data::ProfileModel
