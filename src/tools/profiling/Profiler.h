#pragma once

#include <chrono>
#include <filesystem>

/// Reports the timings of all simulations, for a host that runs many.
namespace GameCore::Diagnostics::Profiler {

/// From now on, a thread replaces the file with a new report once per period. Called again, it only
/// changes file and period.
void Start(const std::filesystem::path& filePath, std::chrono::milliseconds writePeriod);
/// Returns when the thread has ended.
void Stop();

} // namespace GameCore::Diagnostics::Profiler
