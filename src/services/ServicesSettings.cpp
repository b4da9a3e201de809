/*
 * Fills `ServicesSettings` from two resources. Each `Fields` overload pairs the JSON names of one
 * struct with its members and passes them to `field`; `JsonRecords::Read` starts this for the
 * whole record. The kit's part has no entry there and comes from its own `Load`.
 */
#include "services/ServicesSettings.h"

#include "engine/core/Resources.h"
#include "services/common/JsonRecords.h"

namespace GameCore {

void Fields(AdsSettings& ads, auto field) {
    field("sdkKey", ads.sdkKey);
    field("rewardedAdUnitId", ads.rewardedAdUnitId);
    field("interstitialAdUnitId", ads.interstitialAdUnitId);
}

void Fields(MileStoneData& milestone, auto field) {
    field("Key", milestone.Key);
    field("Value", milestone.Value);
}

void Fields(RetentionData& window, auto field) {
    field("DayKey", window.DayKey);
    field("RetentionHours", window.RetentionHours);
}

void Fields(InAppData& product, auto field) {
    field("Key", product.Key);
    field("Price", product.Price);
}

void Fields(ServicesSettings& settings, auto field) {
    field("storeId", settings.storeId);
    field("appsFlyerDevKey", settings.appsFlyerDevKey);
    field("appMetricaKey", settings.appMetricaKey);
    field("ads", settings.ads);
    // The three revenue lists are entries of the top level in the JSON, although they are grouped
    // under `revenue` here.
    field("revenueMilestones", settings.revenue.milestones);
    field("retentionWindows", settings.revenue.retention);
    field("inAppPrices", settings.revenue.inApps);
}

ServicesSettings ServicesSettings::Load() {
    constexpr std::string_view path = "config/services";
    ServicesSettings settings;
    JsonRecords::Read(Engine::ParseJson(Engine::Resources::LoadText(path).value_or(""), path), settings);
    settings.kit = QuendryKit::QuendryKitConfig::Load();
    return settings;
}

// Has to be called before the settings go to `Services::Create`, whose host keeps them constant
// and builds the kit's context from them.
void ServicesSettings::UseKitServer(std::string url) {
    kit.Server.environment = QuendryKit::Environment::Local;
    kit.Server.statServerConfig.LocalStatServerUrl = std::move(url);
}

} // namespace GameCore
