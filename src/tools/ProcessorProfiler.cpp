/*
 * Keeps the list of live profiler records, guarded by one mutex. Creating a record adds it to the
 * list; destroying it only takes it off, so whoever still holds the pointer can go on using it.
 */
#include "tools/ProcessorProfiler.h"

#include <algorithm>
#include <mutex>
#include <vector>

namespace GameCore::Diagnostics::Profiler::ProcessorProfiler {
namespace {

struct Processors {
    std::mutex sync;
    // Only counts up, so the number of a removed record isn't given out again.
    std::int64_t nextIndex = 0;
    std::vector<std::shared_ptr<ProcessorInfo>> live;
};

// Never destroyed, since the report's thread reads it until the process ends.
Processors& processors() {
    static Processors& processors = *new Processors;
    return processors;
}

} // namespace

std::shared_ptr<ProcessorInfo> GetNewProfiler() {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    return live.emplace_back(std::make_shared<ProcessorInfo>(nextIndex++));
}

std::shared_ptr<ProcessorInfo> GetProfiler(std::int64_t index) {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    // Searched by Index, not by position, since a removal shifts the later records.
    const auto found = std::ranges::find(live, index, [](const auto& processor) { return processor->Index; });
    return found == live.end() ? nullptr : *found;
}

void DestroyProfiler(const std::shared_ptr<ProcessorInfo>& processor) {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    std::erase(live, processor);
}

} // namespace GameCore::Diagnostics::Profiler::ProcessorProfiler
