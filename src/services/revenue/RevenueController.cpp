/*
 * Accumulates ad and in-app revenue in two preferences and compares their sum with the configured
 * milestones. The first frame with Firebase ready merges saved progress into the configured list;
 * until then, added revenue is dropped. Each later addition is saved and followed by a check,
 * which reports newly reached milestones to Firebase and Tenjin and writes the progress file.
 */
#include "services/revenue/RevenueController.h"

#include "engine/core/Preferences.h"
#include "services/analytics/FirebaseController.h"
#include "services/analytics/TenjinWrapper.h"
#include "services/revenue/ProgressFile.h"

#include <algorithm>

namespace GameCore {
namespace {

constexpr std::string_view MilestonesFile = "Revenue";
constexpr std::string_view AdRevenueKey = "RevenueAds";
constexpr std::string_view InAppRevenueKey = "RevenueInApp";

float StoredRevenue(std::string_view key) { return Engine::Preferences::Current().GetFloat(key).value_or(0); }

void ReportMilestone(const std::string& name) {
    Statistics::FirebaseController::SendEvent("fb_revenue_" + name);
    Statistics::TenjinWrapper::Instance()->SendEvent("revenue_" + name);
    Engine::LogInfo("Revenue has been reported. Value: " + name);
}

} // namespace

void Fields(RevenueMilestone& milestone, auto field) {
    field("MilestoneValue", milestone.MilestoneValue);
    field("IsReported", milestone.IsReported);
}

void RevenueController::ReportAdRevenue(double revenue) { AddRevenue(AdRevenueKey, revenue); }

void RevenueController::ReportInAppRevenue(const std::string& productId) {
    // An unknown product yields an empty record, whose price can't be parsed, so it adds nothing.
    if (const auto price = settings.FindInApp(productId).ParsedPrice()) AddRevenue(InAppRevenueKey, *price);
}

void RevenueController::onFrame() {
    if (isInitialized || !Statistics::FirebaseController::IsInitialized()) return;
    isInitialized = true;
    // Matched by value, since the configured list may have changed with an update.
    const auto stored = ProgressFile::Load<RevenueMilestone>(MilestonesFile);
    for (const MileStoneData& milestone : settings.milestones) {
        const auto known = std::ranges::find(stored, milestone.Key, &RevenueMilestone::MilestoneValue);
        // Keeps the configured order, because CheckMilestones uses one index for both lists. A new
        // milestone starts unreported, and one no longer configured disappears with the next save.
        progress.push_back(known == stored.end() ? RevenueMilestone{milestone.Key} : *known);
    }
    // Also covers milestones already reached by stored revenue, such as a newly configured one
    // below the current sum.
    CheckMilestones();
}

void RevenueController::AddRevenue(std::string_view key, double revenue) {
    if (!isInitialized) return;
    Engine::Preferences::Current().SetFloat(key, StoredRevenue(key) + static_cast<float>(revenue));
    Engine::Preferences::Current().Save();
    CheckMilestones();
}

void RevenueController::CheckMilestones() {
    const float total = StoredRevenue(AdRevenueKey) + StoredRevenue(InAppRevenueKey);
    for (std::size_t i = 0; i < progress.size(); ++i) {
        // Both sides are floats on purpose: a stored 0.7 is slightly below the double 0.7, so
        // without the cast that milestone would be missed. One addition may pass several: a sum of
        // 10.5 reports both 5 and 10, but not 20.
        if (progress[i].IsReported || static_cast<float>(progress[i].MilestoneValue) > total) continue;
        ReportMilestone(settings.milestones[i].Value);
        progress[i].IsReported = true;
    }
    ProgressFile::Save(MilestonesFile, progress);
}

} // namespace GameCore
