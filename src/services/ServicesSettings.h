#pragma once

#include "services/kit/QuendryKitConfig.h"
#include "services/revenue/RevenueSettings.h"

#include <string>

namespace GameCore {

struct AdsSettings {
    std::string sdkKey;
    std::string rewardedAdUnitId;
    std::string interstitialAdUnitId;
};

/// The keys, hosts and lists of one deployment. Those in `assets` are placeholders and loopback addresses.
struct ServicesSettings {
    /// Reads the resources "config/services" and "QuendryKit/QuendryKitConfig".
    static ServicesSettings Load();

    /// Points the kit at one server, without domain selection.
    void UseKitServer(std::string url);

    std::string storeId; ///< of the application
    std::string appsFlyerDevKey;
    std::string appMetricaKey;
    AdsSettings ads;
    RevenueSettings revenue;
    QuendryKit::QuendryKitConfig kit;
};

} // namespace GameCore
