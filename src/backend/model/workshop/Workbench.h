#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/Records.h"

#include <cstdint>

namespace GameCore::Data::ProfileModel {

class Upgrade;

enum class WorkbenchState { Locked, Free, Busy, Upgrade };

/// Crafts one piece of its item per period, until it is full. The counts follow the backend's clock.
class Workbench : public BaseElement {
public:
    Workbench(int number, Profile& profile);

    const ICell<bool>& Unlocked() const { return unlocked; }
    const ICell<int>& WeightLevel() const { return weightLevel; }
    /// Below 1 for none.
    const ICell<int>& ItemId() const { return itemId; }

    /// The period in seconds; the largest int without an item.
    const ICell<int>& CreateTime() const { return createTime; }
    /// Seconds until the next piece. It keeps cycling when the bench is full.
    const ICell<int>& TimeLeft() const { return timeLeft; }
    const ICell<int>& ItemsCount() const { return itemsCount; }
    const ICell<bool>& AtMaxCapacity() const { return atMaxCapacity; }
    const ICell<bool>& IsProducingItem() const { return isProducingItem; }

    const ICell<WorkbenchState>& CurrentState() const { return currentState; }

    void OnSync(const Net::Rest::StateWorkbench& state);

private:
    void DeriveProduction(const ICell<bool>& premium);
    void DeriveState(Upgrade& upgrade);

    Cell<bool> unlocked;
    Cell<int> weightLevel;
    Cell<int> itemId;
    Cell<int> created;
    Cell<std::int64_t> startTime;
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
