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
/// Takes the record out of the report. Whoever still holds it may go on measuring.
void DestroyProfiler(const std::shared_ptr<ProcessorInfo>& processor);

/// The report's part on them: a line per kind of work, in milliseconds. "top" is the slowest tick of all.
std::string GetData();

} // namespace GameCore::Diagnostics::Profiler::ProcessorProfiler
