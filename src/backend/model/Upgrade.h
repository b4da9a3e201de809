#pragma once

#include "backend/common/UpgradeType.h"
#include "backend/model/BaseElement.h"
#include "backend/model/Records.h"
#include "backend/model/SavedCell.h"

#include <memory>

namespace GameCore::Data::ProfileModel {

/// The timed upgrade that is running in one group, if any.
class Upgrade : public BaseElement {
public:
    /// An upgrade that hasn't started, to price it: its time stands still, and `SkipPrice` includes the
    /// start.
    static std::shared_ptr<Upgrade> Create(UpgradeType type, int data, int timeLeft, int startPriceSilver);

    explicit Upgrade(int group);

    const ICell<UpgradeType>& Type() const { return type; }
    /// The id of the character, item or workbench, by type.
    const ICell<int>& Data() const { return data; }
    /// Seconds; it goes on below 0.
    const ICell<int>& TimeLeft() const { return timeLeft; }
    /// The minutes that a watched ad takes off.
    const ICell<int>& AdsTime() const { return adsTime; }
    const ICell<bool>& IsActive() const { return isActive; }
    const ICell<bool>& IsReady() const { return isReady; }
    /// The gold that finishing it now costs.
    const ICell<int>& SkipPrice() const { return skipPrice; }
    bool IsMatching(UpgradeType otherType, int otherData) const;

    void OnSync(const Net::Rest::StateUpgrade& state);
    void Reset();
    void PrepareBeforeSaving() override { SaveCells(syncedTimeLeft, type, data); }
    void PrepareAfterLoading() override { RestoreCells(syncedTimeLeft, type, data); }

private:
    void DeriveFromTimeLeft(int startPrice);

    SavedCell<UpgradeType> type;
    SavedCell<int> data;
    SavedCell<int> syncedTimeLeft;
    Cell<int> adsTime;
    DerivedCell<int> timeLeft;
    DerivedCell<bool> isActive;
    DerivedCell<bool> isReady;
    DerivedCell<int> skipPrice;
};

} // namespace GameCore::Data::ProfileModel
