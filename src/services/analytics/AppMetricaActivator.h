#pragma once

#include <string>

/// Starts AppMetrica, which gets the events of `GameMetrics`.
namespace GameCore::Statistics::AppMetricaActivator {

void Activate(const std::string& apiKey, const std::string& userId);
/// Always true: the first activation counts as an install, even after an update.
constexpr bool IsFirstLaunch() { return true; }

} // namespace GameCore::Statistics::AppMetricaActivator
