#pragma once

#include "services/ads/AdsPlacement.h"
#include "services/common/Deadline.h"
#include "services/sdk/IAppLovin.h"

#include <functional>
#include <string>

namespace GameCore {

/// Keeps one ad of its format loaded, and turns the SDK's events into the result of a show.
class AdSlot {
public:
    using OnShow = std::function<void(AdsResult)>;

    explicit AdSlot(Sdk::AdUnit adUnit) : unit(std::move(adUnit)) {}

    void Load() { Sdk::IAppLovin::Current().Load(unit); }
    /// Shows the ad as soon as it is loaded. A rewarded ad may follow `Skipped` with a late `Finished`.
    void Show(std::string placementText, OnShow receiver);
    void OnEvent(Sdk::AdEvent event);
    /// Fails a show whose ad hasn't appeared in time, and loads another.
    void CheckTimeLimit();

private:
    enum class State { Idle, WaitingForLoad, WaitingForDisplay, Displayed };

    /// Whether a show was requested whose ad hasn't appeared yet.
    bool isWaiting() const { return state == State::WaitingForLoad || state == State::WaitingForDisplay; }
    void ShowLoaded();
    void Return(AdsResult result);

    Sdk::AdUnit unit;
    State state = State::Idle;
    std::string placement;
    OnShow onShow;
    OnShow onLateReward; ///< of an earlier ad, which ended without one
    Deadline displayLimit{0};
};

} // namespace GameCore
