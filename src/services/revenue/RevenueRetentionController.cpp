/*
 * Reports cumulative revenue once for each time window since the install that sees a start or a
 * payment. When Firebase is ready, the first frame fixes the install time, restores the windows
 * from disk and checks the current one. Revenue from ads and purchases then meets in AddRevenue,
 * which raises every window's sum before checking again. The check sends at most one window and
 * saves them all.
 */
#include "services/revenue/RevenueRetentionController.h"

#include "engine/core/Preferences.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"
#include "services/analytics/FirebaseController.h"
#include "services/analytics/TenjinWrapper.h"
#include "services/common/Texts.h"
#include "services/revenue/ProgressFile.h"

#include <algorithm>

namespace GameCore {
namespace {

constexpr std::string_view WindowsFile = "RetentionRevenue";
constexpr std::string_view InstallTimeKey = "InstallTimeKey";

/// Adds in whole billionths, so that 0.6 + 0.3 + 0.1 is 1 and isn't cut to 0.
double DecimalSum(double a, double b) {
    constexpr double scale = 1e9;
    return (std::round(a * scale) + std::round(b * scale)) / scale;
}

void StoreInstallTimeOnce() {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // The first stored time must survive, since a later one would move every window. It is written
    // and compared as local time.
    if (preferences.Has(InstallTimeKey)) return;
    preferences.SetText(InstallTimeKey, Texts::CookDateTimeString(Engine::LocalNow()));
    preferences.Save();
}

} // namespace

void Fields(RevenueSaveData& window, auto field) {
    field("DayKey", window.DayKey);
    field("RevenueValue", window.RevenueValue);
    field("IsReported", window.IsReported);
}

void RevenueRetentionController::TrackInAppRevenue(const std::string& productId) {
    if (!isInitialized || IsAllRevenueReported()) return;
    Engine::LogInfo("In app reported. Key: " + productId);
    const InAppData product = settings.FindInApp(productId);
    Engine::LogInfo("Key found");
    // FindInApp returns an empty record for an unknown product, so an empty key means there is no
    // price to add.
    if (product.Key.empty()) return;
    Engine::LogInfo("Key not empty");
    Engine::LogInfo("Cleaned price: " + product.CleanedPrice());
    const auto revenue = product.ParsedPrice();
    if (!revenue) return;
    Engine::LogInfo(Engine::Format("Parsed revenue to add: {0}", revenue));
    TrackParsedInAppRevenue(*revenue);
}

void RevenueRetentionController::ReportRevenue(const std::string& dayKey, double revenue) {
    Statistics::FirebaseController::SendEvent("fb_" + dayKey, {{"value", revenue}, {"currency", "USD"}});
    // Firebase gets the full value, but Tenjin gets it without the fraction: 4.99 is sent as 4.
    Statistics::TenjinWrapper::Instance()->SendEvent(
        "tj_" + dayKey, std::to_string(Engine::Truncate(revenue)));
}

bool RevenueRetentionController::IsAllRevenueReported() const {
    // Also true for an empty list, so nothing is accumulated when no windows are configured. A
    // window that passed without a start or revenue stays unreported and can keep this false.
    return std::ranges::all_of(windows, &RevenueSaveData::IsReported);
}

void RevenueRetentionController::onFrame() {
    if (isInitialized || !Statistics::FirebaseController::IsInitialized()) return;
    isInitialized = true;
    StoreInstallTimeOnce();
    // Matched by name, since the configured list may have changed with an update.
    const auto stored = ProgressFile::Load<RevenueSaveData>(WindowsFile);
    for (const RetentionData& window : settings.retention) {
        const auto known = std::ranges::find(stored, window.DayKey, &RevenueSaveData::DayKey);
        // Must follow the configured order, because CurrentWindow counts in the settings and uses
        // the result as an index here.
        windows.push_back(known == stored.end() ? RevenueSaveData{window.DayKey} : *known);
    }
    if (!IsAllRevenueReported()) CheckWindows();
}

void RevenueRetentionController::AddRevenue(double revenue) {
    if (!isInitialized || IsAllRevenueReported()) return;
    // Reported windows grow too, but aren't sent again. Later windows thus include earlier
    // revenue: if the 24-hour window was reported at 2 and 3 more comes in before the 72-hour one
    // begins, that one starts from 5.
    for (RevenueSaveData& window : windows) window.RevenueValue = DecimalSum(window.RevenueValue, revenue);
    CheckWindows();
}

void RevenueRetentionController::CheckWindows() {
    if (RevenueSaveData* window = CurrentWindow(); window && !window->IsReported) {
        Engine::LogInfo(Engine::Format(
            "Revenue with key {0} is reported. Value was: {1}", window->DayKey, window->RevenueValue));
        ReportRevenue(window->DayKey, window->RevenueValue);
        window->IsReported = true;
    }
    ProgressFile::Save(WindowsFile, windows);
}

RevenueSaveData* RevenueRetentionController::CurrentWindow() {
    const auto installed =
        Texts::ParseDateTime(Engine::Preferences::Current().GetText(InstallTimeKey).value_or(""));
    if (!installed) return nullptr;
    const auto age = Engine::LocalNow() - *installed;
    const auto begun = std::ranges::count_if(settings.retention, [age](const RetentionData& window) {
        return std::chrono::hours(window.RetentionHours) <= age;
    });
    // Counting works as a search because the start hours ascend. With starts at 0, 24 and 72
    // hours, an age of 30 hours gives a count of 2 and so index 1, the 24-hour window.
    return begun == 0 ? nullptr : &windows[begun - 1];
}

} // namespace GameCore
