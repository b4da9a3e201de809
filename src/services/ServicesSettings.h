#pragma once

#include "services/kit/QuendryKitConfig.h"

#include <string>
#include <vector>

namespace GameCore {

struct AdsSettings {
    std::string sdkKey;
    std::string rewardedAdUnitId;
    std::string interstitialAdUnitId;
};

struct MileStoneData {
    double Key = 0;    ///< the revenue at which it is reached
    std::string Value; ///< its name in events
};

struct RetentionData {
    std::string DayKey;     ///< the window's name in events
    int RetentionHours = 0; ///< its start, since the install
};

struct InAppData {
    std::string Key;   ///< the store's product id
    std::string Price; ///< such as "$4.99"
};

struct RevenueSettings {
    std::vector<MileStoneData> milestones;
    std::vector<RetentionData> retention; ///< in ascending order
    std::vector<InAppData> inApps;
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
