/*
 * Takes one ad unit through loading, display and result. `Show` displays a ready ad at once or
 * waits for `Loaded`, `OnEvent` moves the state on, and `Return` reports to the receiver.
 * `CheckTimeLimit` has to be called repeatedly, since it ends a wait for which no event comes.
 */
#include "services/ads/AdSlot.h"

#include "services/analytics/GameMetrics.h"

namespace GameCore {
namespace {

constexpr double DisplayLimitSeconds = 10;

} // namespace

void AdSlot::Show(std::string placementText, OnShow receiver) {
    placement = std::move(placementText);
    if (onShow) onLateReward = std::move(onShow);
    onShow = std::move(receiver);
    // Covers loading and display together: an ad that loads after 8 s has 2 s left to appear.
    displayLimit = Deadline(DisplayLimitSeconds);
    state = State::WaitingForLoad;
    if (Sdk::IAppLovin::Current().IsReady(unit)) ShowLoaded();
}

void AdSlot::OnEvent(Sdk::AdEvent event) {
    using enum Sdk::AdEvent;
    if (event == LoadFailed || event == DisplayFailed || event == Hidden || event == ReceivedReward) Load();

    // This reward belongs to the earlier ad, whose receiver `Show` has set aside. The new request
    // goes on waiting.
    if (event == ReceivedReward && isWaiting() && onLateReward)
        return std::exchange(onLateReward, nullptr)(AdsResult::Finished);

    const bool isShowing = state == State::WaitingForDisplay || state == State::Displayed;
    if (event == Loaded && state == State::WaitingForLoad) return ShowLoaded();
    if (event == LoadFailed && state == State::WaitingForLoad) return Return(AdsResult::Failed);
    if (event == DisplayFailed && isShowing) return Return(AdsResult::Failed);
    if (event == Hidden && isShowing) return Return(AdsResult::Skipped);
    if (event == ReceivedReward) return Return(AdsResult::Finished);
    if (event == Displayed && onShow) state = State::Displayed;
}

void AdSlot::CheckTimeLimit() {
    if (!isWaiting() || !displayLimit.finished()) return;
    Load();
    Return(AdsResult::Failed);
}

void AdSlot::ShowLoaded() {
    state = State::WaitingForDisplay;
    Sdk::IAppLovin::Current().Show(unit, placement);
    if (unit.format == Sdk::AdFormat::Interstitial) Statistics::GameMetrics::SendInterstitialAds(placement);
}

void AdSlot::Return(AdsResult result) {
    // `Skipped` leaves the receiver in place, so `Hidden` followed by `ReceivedReward` calls it
    // twice, first with `Skipped` and then with `Finished`.
    state = State::Idle;
    // Some networks report the reward only after the ad has been closed.
    const OnShow receiver = result == AdsResult::Skipped ? onShow : std::exchange(onShow, nullptr);
    // Called last and through a local copy, because the receiver may call `Show`, which replaces
    // `onShow` and the state.
    if (receiver) receiver(result);
}

} // namespace GameCore
