#pragma once

#include "tools/profiling/ProcessorInfo.h"

#include <cstdint>
#include <memory>
#include <string>

/// The timing records of all simulations of this process. Any thread may call these.
namespace GameCore::Diagnostics::Profiler::ProcessorProfiler {

std::shared_ptr<ProcessorInfo> GetNewProfiler();
/// Null when no live record has this index.
std::shared_ptr<ProcessorInfo> GetProfiler(std::int64_t index);
/// Removes the record from the report. Its holders may continue to use it.
void DestroyProfiler(const std::shared_ptr<ProcessorInfo>& processor);

/// Returns the records' part of the report: a line per kind of work, in ms. "top" is the slowest tick.
std::string GetData();

} // namespace GameCore::Diagnostics::Profiler::ProcessorProfiler
