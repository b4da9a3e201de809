#pragma once

#include "backend/common/MonoSingleton.h"
#include "services/revenue/RevenueSettings.h"

namespace GameCore {

struct RevenueSaveData {
    std::string DayKey;
    double RevenueValue = 0;
    bool IsReported = false;
};

/// Divides the time since the install into windows. The first start or revenue inside a window reports all
/// revenue so far under its name. Revenue is ignored until Firebase is ready.
class RevenueRetentionController final : public MonoSingleton<RevenueRetentionController> {
public:
    explicit RevenueRetentionController(RevenueSettings given) : settings(std::move(given)) {}

    void TrackAdRevenue(double revenue) { AddRevenue(revenue); }
    void TrackInAppRevenue(const std::string& productId);
    void TrackParsedInAppRevenue(double revenue) { AddRevenue(revenue); }
    /// Sends the events of a window, whether or not they have been sent before.
    static void ReportRevenue(const std::string& dayKey, double revenue);
    bool IsAllRevenueReported() const;

private:
    void onFrame() override;
    void AddRevenue(double revenue);
    void CheckWindows();
    /// Null before the first window, and while the install time is unreadable.
    RevenueSaveData* CurrentWindow();

    RevenueSettings settings;
    std::vector<RevenueSaveData> windows; ///< one for each configured window
    bool isInitialized = false;
};

} // namespace GameCore
