/*
 * Takes one ad request from the call to the caller's callback. `Show` either finishes the request
 * at once or lets `Play` hand it to the slot of its format; the slot's result returns through
 * `OnShow`, whose routine frees the controller and then runs the matching action. `running` is the
 * lock: while it is set, new requests are dropped. A failed attempt goes back through `Show`, so
 * the lock has to be released before the result is handled.
 */
#include "services/ads/AdsController.h"

#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/Log.h"
#include "engine/scene/RoutineRunner.h"
#include "services/IGameShell.h"
#include "services/ads/AppLovinController.h"
#include "services/analytics/GameMetrics.h"
#include "services/analytics/Statistic.h"

namespace GameCore {
namespace {

constexpr int MaxCountPlaybackAttempts = 5;
// After a skip, `running` stays set and the game stays muted for this long, so requests made in
// the meantime are dropped.
constexpr float SkipDelaySeconds = 2;

// Sends a count per placement and a total, such as "af_ads_start_ItemBoost" and then
// "af_ads_start".
void SendAdMilestones(const std::string& eventName, AdsPlacement placement) {
    Statistics::Statistic::Send(eventName + "_" + std::string(ToText(placement)));
    Statistics::Statistic::Send(eventName);
}

// Group 0 keeps the plain name, "ItemBoost"; group 2 gives "ItemBoost2".
std::string SdkPlacement(AdsPlacement placement) {
    const int group = Data::Config::Inst().GetCommonProp(Data::AdsGroupAB);
    return std::string(ToText(placement)) + (group >= 1 ? std::to_string(group) : "");
}

} // namespace

struct AdsController::Request {
    Sdk::AdFormat format;
    AdsPlacement placement;
    Callback<> finish, skip, fail;
    // Has to stay below `fail`: members are initialised in the order of declaration, and this one
    // reads it.
    bool repeats = !fail;

    void ReportReward() const {
        // The quest tiles report these themselves, with the quest's id.
        const bool skipsQuest =
            placement == AdsPlacement::SkipStoryQuest || placement == AdsPlacement::SkipDailyQuest;
        if (format == Sdk::AdFormat::Rewarded && !skipsQuest)
            Statistics::GameMetrics::SendRewardedAds(ToText(placement));
    }
};

void AdsController::ShowRewarded(
    AdsPlacement placement, Callback<> finish, Callback<> skip, Callback<> fail) {
    Instance()->Show({Sdk::AdFormat::Rewarded, placement, finish, skip, fail});
}

void AdsController::ShowInterstitial(
    AdsPlacement placement, Callback<> finish, Callback<> skip, Callback<> fail) {
    Instance()->Show({Sdk::AdFormat::Interstitial, placement, finish, skip, fail});
}

void AdsController::UpdateAds(const Engine::Handle<Engine::SceneObject>& button) {
    const bool offered = Data::Config::Inst().GetCommonProp(Data::CommonProp::AdsAB) == 0;
    if (button) button->active(offered && Data::Profile::Current().AdsAvailable().value());
}

void AdsController::LoadAndShowCmpFlow() { Sdk::IAppLovin::Current().ShowConsentFlow(); }

void AdsController::ShowDebugger() { Sdk::IAppLovin::Current().ShowMediationDebugger(); }

// A repeat enters here too, so it sends another start event and checks again whether ads are
// wanted.
void AdsController::Show(const Request& request) {
    if (running) return;
    SendAdMilestones("af_ads_start", request.placement);
    const bool noAds = Data::Profile::Current().NoAds().value();
    if (!noAds && IGameShell::Current().ADSEnabled()) return Play(request);

    closeStandbyScreen.value(true); // an earlier attempt may have left it open
    request.finish();
    if (!noAds) request.ReportReward();
}

void AdsController::Play(const Request& request) {
    ++currentCountAttempt;
    // The copy outlives the caller's temporary. Each attempt gets a new pointer, by which a late
    // result of an earlier attempt is told from the current one.
    running = std::make_shared<Request>(request);
    if (closeStandbyScreen.value()) { // a repeat keeps the screen of the first attempt
        // Reset first, so that the screen isn't handed a cell that already says "close".
        closeStandbyScreen.value(false);
        IGameShell::Current().ShowAdStandby(closeStandbyScreen);
    }
    IGameShell::Current().MuteAudio(true);

    Sdk::IAppLovin::Current().SetUserId(std::to_string(Data::Profile::Current().UserId().value()));
    AdSlot& ad = AppLovinController::Instance()->SlotOf(request.format);
    ad.Show(SdkPlacement(request.placement), std::bind_front(&AdsController::OnShow, this, running));
}

void AdsController::OnShow(const std::shared_ptr<const Request>& request, AdsResult result) {
    if (result != AdsResult::Failed) {
        currentCountAttempt = 0;
        Statistics::Statistic::AdsShown();
    }
    if (result == AdsResult::Finished) request->ReportReward();
    Engine::Start(this, InvokeAdsResult(request, result));
}

// Takes the pointer by value: the routine goes on after `OnShow` has returned, when a reference
// could dangle.
Engine::Routine AdsController::InvokeAdsResult(std::shared_ptr<const Request> request, AdsResult result) {
    co_yield Engine::Seconds{result == AdsResult::Skipped ? SkipDelaySeconds : 0};
    // An ad that is rewarded after it was closed ends twice, and the next one may be running by then.
    if (request == running) Release(result);
    HandleShowResult(*request, result);
}

// Runs before the callbacks, because an action may request the next ad and a failure may repeat
// this one. After a failure the standby screen stays open until `HandleFailure` decides.
void AdsController::Release(AdsResult result) {
    IGameShell::Current().MuteAudio(false);
    running = nullptr;
    if (result != AdsResult::Failed) closeStandbyScreen.value(true);
}

void AdsController::HandleShowResult(const Request& request, AdsResult result) {
    SendAdMilestones("af_ads_success", request.placement);
    if (result == AdsResult::Failed) return HandleFailure(request);

    if (result == AdsResult::Skipped) {
        Engine::LogInfo(" === AdsController === : Video was skipped - Do NOT reward the player");
        request.skip();
    } else {
        Engine::LogInfo(" === AdsController === : Video completed - Offer a reward to the player");
        request.finish();
    }
}

// Without a `fail` action, attempts 1 to 4 repeat and the fifth runs `finish`. With one, each
// failure runs `fail`, but the count carries over to later requests, so the fifth failure in a row
// still ends in `finish`.
void AdsController::HandleFailure(const Request& request) {
    Engine::LogInfo(" === AdsController === : Video failed to show");
    const bool givesUp = currentCountAttempt >= MaxCountPlaybackAttempts;
    if (!givesUp && request.repeats) return Show(request);

    closeStandbyScreen.value(true);
    if (!givesUp) return request.fail();
    // Reset before `finish`, which may start an ad that counts from one again.
    currentCountAttempt = 0;
    request.finish();
}

} // namespace GameCore
