#pragma once

#include "backend/common/MonoSingleton.h"
#include "services/ads/AdSlot.h"

namespace GameCore {

struct AdsSettings;

/// Starts the ad SDK when it is created, keeps an ad of each format loaded, and reports what the ads earn.
class AppLovinController final : public MonoSingleton<AppLovinController> {
public:
    explicit AppLovinController(const AdsSettings& settings);

    AdSlot& SlotOf(Sdk::AdFormat format) {
        return format == Sdk::AdFormat::Rewarded ? rewarded : interstitial;
    }

private:
    void onCreate() override;
    void onFrame() override;
    void OnAppLovinSDKInitialized(const std::string& consentDialogState);
    void OnAdEvent(Sdk::AdFormat format, Sdk::AdEvent event, const Sdk::AdInfo& info);

    std::string sdkKey;
    AdSlot rewarded;
    AdSlot interstitial;
    ConnectionCollector connections;
};

} // namespace GameCore
