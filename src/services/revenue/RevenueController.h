#pragma once

#include "backend/common/MonoSingleton.h"
#include "services/revenue/RevenueSettings.h"

namespace GameCore {

struct RevenueMilestone {
    double MilestoneValue = 0;
    bool IsReported = false;
};

/// Sums the revenue of this install, and reports each milestone once, when the sum reaches it. Revenue is
/// ignored until Firebase is ready.
class RevenueController final : public MonoSingleton<RevenueController> {
public:
    explicit RevenueController(RevenueSettings given) : settings(std::move(given)) {}

    void ReportAdRevenue(double revenue);
    void ReportInAppRevenue(const std::string& productId);

private:
    void onFrame() override;
    void AddRevenue(std::string_view key, double revenue);
    void CheckMilestones();

    RevenueSettings settings;
    std::vector<RevenueMilestone> progress; ///< one for each configured milestone
    bool isInitialized = false;
};

} // namespace GameCore
