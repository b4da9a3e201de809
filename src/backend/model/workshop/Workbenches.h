#pragma once

#include "backend/common/Callback.h"
#include "backend/model/DictionaryBase.h"
#include "backend/model/workshop/Workbench.h"
#include "config/Role.h"

#include <vector>

namespace GameCore::Data::ProfileModel {

/// The workshop of one role.
class Workbenches : public DictionaryBase<Workbench> {
public:
    Workbenches(Role ofRole, Profile& profile);

    /// How many benches are unlocked.
    const ICell<int>& Slots() const { return slots; }
    const ICell<bool>& HasProducedItems() const { return hasProducedItems; }
    /// A bench is free, and the role has an item to craft.
    const ICell<bool>& HasEmptyWorkbench() const { return hasEmptyWorkbench; }

    const ICell<int>& DailyGiftTimeRemaining() const { return dailyGiftTimeRemaining; }
    const ICell<bool>& HasDailyGift() const { return hasDailyGift; }
    const std::vector<int>& DailyItems() const { return dailyItems; }
    /// Shows a rewarded ad. When that has finished, runs the callback and asks the backend for the gift.
    void GetDailyGift(Callback<> callback = {});

    void OnSync(const Net::Rest::StateUser& user);

private:
    void FollowBenches();

    Role role;
    std::vector<int> dailyItems;
    Cell<int> slots;
    Cell<int> syncedGiftTime;
    Cell<bool> hasProducedItems;
    Cell<bool> hasFreeBench;
    DerivedCell<bool> hasEmptyWorkbench;
    DerivedCell<int> dailyGiftTimeRemaining;
    DerivedCell<bool> hasDailyGift;
    ConnectionCollector connections;
};

} // namespace GameCore::Data::ProfileModel
