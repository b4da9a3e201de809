#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/Records.h"
#include "backend/model/SavedCell.h"

#include <array>
#include <cstdint>
#include <string_view>

namespace GameCore::Data::ProfileModel {

class Upgrade;

enum class WorkbenchState { Locked, Free, Busy, Upgrade };

constexpr std::string_view ToText(WorkbenchState state) {
    return std::array{"Locked", "Free", "Busy", "Upgrade"}.at(static_cast<std::size_t>(state));
}

/// Crafts one piece of its item per period, until it is full. The counts follow the backend's clock.
class Workbench : public BaseElement {
public:
    Workbench(int number, Profile& profile);

    const ICell<bool>& Unlocked() const { return unlocked; }
    const ICell<int>& WeightLevel() const { return weightLevel; }
    const ICell<int>& CurrentLevel() const { return weightLevel; }
    /// Below 1 for none.
    const ICell<int>& ItemId() const { return itemId; }
    const ICell<int>& Created() const { return created; }

    /// The period in seconds; the largest int without an item.
    const ICell<int>& CreateTime() const { return createTime; }
    const ICell<int>& ElapsedTimeTotal() const { return elapsedTimeTotal; }
    /// Seconds until the next piece. It keeps cycling when the bench is full.
    const ICell<int>& TimeLeft() const { return timeLeft; }
    const ICell<int>& ItemsCount() const { return itemsCount; }
    const ICell<int>& MaxCount() const { return maxCount; }
    const ICell<bool>& AtMaxCapacity() const { return atMaxCapacity; }
    const ICell<bool>& IsProducingItem() const { return isProducingItem; }

    /// Null unless this bench's weight is being upgraded.
    const ICell<Upgrade*>& CurrentUpgrade() const { return currentUpgrade; }
    const ICell<WorkbenchState>& CurrentState() const { return currentState; }

    void OnSync(const Net::Rest::StateWorkbench& state);
    void Reset();
    void PrepareBeforeSaving() override { SaveCells(unlocked, startTime, weightLevel, itemId); }
    void PrepareAfterLoading() override { RestoreCells(unlocked, startTime, weightLevel, itemId); }

private:
    void DeriveProduction(const ICell<bool>& premium);
    void DeriveState(Upgrade& upgrade);

    SavedCell<bool> unlocked;
    SavedCell<int> weightLevel;
    SavedCell<int> itemId;
    Cell<int> created;
    SavedCell<std::int64_t> startTime;
    DerivedCell<int> createTime;
    DerivedCell<int> elapsedTimeTotal;
    DerivedCell<int> timeLeft;
    DerivedCell<int> maxCount;
    DerivedCell<int> itemsCount;
    DerivedCell<bool> atMaxCapacity;
    DerivedCell<bool> isProducingItem;
    DerivedCell<Upgrade*> currentUpgrade;
    DerivedCell<WorkbenchState> currentState;
};

} // namespace GameCore::Data::ProfileModel
