/*
 * Connects the ad SDK to the two slots and to the revenue reports. Creation starts the SDK; its
 * answer registers the listeners and loads the first ads. From then on each event of a rewarded ad
 * or an interstitial goes to its slot first and then, if it concerns money, to the reports, while
 * banners have no slot and only report revenue.
 */
#include "services/ads/AppLovinController.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "services/ServicesSettings.h"
#include "services/analytics/TenjinWrapper.h"
#include "services/revenue/RevenueController.h"
#include "services/revenue/RevenueRetentionController.h"
#include "services/sdk/IFirebase.h"

namespace GameCore {
namespace {

void ReportEarnings(double revenue) {
    Statistics::TenjinWrapper::Instance()->SendEvent(
        "ad_impression_revenue", Engine::Format("{0:F6}", revenue));
    RevenueController::Instance()->ReportAdRevenue(revenue);
    RevenueRetentionController::Instance()->TrackAdRevenue(revenue);
}

// Logs the impression to Firebase for all three formats. A negative revenue is dropped; zero is
// still logged.
void OnAdRevenuePaidEvent(const Sdk::AdInfo& info) {
    if (info.revenue < 0) return;
    Engine::LogInfo(Engine::Format(
        "AppLovinController OnAdRevenuePaidEvent adUnitId={0}, revenue={1}", info.adUnitId, info.revenue));
    const std::vector<Sdk::EventParameter> parameters = {
        {"ad_platform", "AppLovin"},
        {"ad_source", info.networkName},
        {"ad_unit_name", info.adUnitId},
        {"ad_format", info.adFormat},
        {"value", info.revenue},
        {"currency", "USD"},
    };
    Sdk::IFirebase::Current().LogEvent("ad_impression", parameters);
}

} // namespace

AppLovinController::AppLovinController(const AdsSettings& settings)
    : sdkKey(settings.sdkKey), rewarded({Sdk::AdFormat::Rewarded, settings.rewardedAdUnitId}),
      interstitial({Sdk::AdFormat::Interstitial, settings.interstitialAdUnitId}) {}

void AppLovinController::onCreate() {
    MonoSingleton::onCreate();
    Engine::LogInfo("AppLovinController start Initialize");
    Sdk::IAppLovin::Current().Initialize(
        sdkKey, {connections, std::bind_front(&AppLovinController::OnAppLovinSDKInitialized, this)});
}

// The slots are polled for their time limits here, once per frame, rather than by timers of their
// own.
void AppLovinController::onFrame() {
    rewarded.CheckTimeLimit();
    interstitial.CheckTimeLimit();
}

void AppLovinController::OnAppLovinSDKInitialized(const std::string& consentDialogState) {
    Sdk::IAppLovin& sdk = Sdk::IAppLovin::Current();
    Engine::LogInfo("AppLovinController OnAppLovinSDKInitialized");
    // Without the SDK nothing is listened to or loaded.
    if (!sdk.IsInitialized()) return Engine::LogInfo("Failed to init MaxSDK");

    Engine::LogInfo("AppLovinController MaxSdk.IsInitialized");
    for (const Sdk::AdFormat format : {Sdk::AdFormat::Rewarded, Sdk::AdFormat::Interstitial}) {
        // Listens before loading, so that no event of the first load is missed.
        sdk.Listen(format, {connections, std::bind_front(&AppLovinController::OnAdEvent, this, format)});
        SlotOf(format).Load();
    }
    // Banner events must not go through `OnAdEvent`, since `SlotOf` would take them for an
    // interstitial's.
    const auto onBannerEvent = [](Sdk::AdEvent event, const Sdk::AdInfo& info) {
        if (event == Sdk::AdEvent::RevenuePaid) OnAdRevenuePaidEvent(info);
    };
    sdk.Listen(Sdk::AdFormat::Banner, {connections, onBannerEvent});
    Engine::LogInfo("MaxSDK init Complete.  Consent Dialog State = " + consentDialogState);
}

void AppLovinController::OnAdEvent(Sdk::AdFormat format, Sdk::AdEvent event, const Sdk::AdInfo& info) {
    using enum Sdk::AdEvent;
    SlotOf(format).OnEvent(event);
    if (event == RevenuePaid) OnAdRevenuePaidEvent(info);
    // A rewarded ad counts as earning when the reward arrives, an interstitial as soon as it is
    // displayed. `RevenuePaid` is neither, so one event never feeds both reports.
    const Sdk::AdEvent earning = format == Sdk::AdFormat::Rewarded ? ReceivedReward : Displayed;
    if (event == earning && info.revenue >= 0) ReportEarnings(info.revenue);
}

} // namespace GameCore
