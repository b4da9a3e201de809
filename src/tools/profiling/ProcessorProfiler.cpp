/*
 * Keeps the list of live timing records and turns it into a text table. GetNewProfiler numbers and
 * lists a record, GetData reads it, and DestroyProfiler takes it off the list. One mutex guards
 * the list and the next index; the samples have their own lock in Cache, so ticks can go on adding
 * them during a report.
 */
#include "tools/profiling/ProcessorProfiler.h"

#include "engine/core/text/Format.h"

#include <algorithm>
#include <mutex>
#include <string_view>
#include <vector>

namespace GameCore::Diagnostics::Profiler::ProcessorProfiler {
namespace {

struct Processors {
    std::mutex sync;
    std::int64_t nextIndex = 0;
    std::vector<std::shared_ptr<ProcessorInfo>> live;
};

// Never destroyed, since the report's thread reads it until the process ends.
Processors& processors() {
    static Processors& processors = *new Processors;
    return processors;
}

// A tick is 100 ns, so 25,000 ticks are 2.5 ms.
float Milliseconds(std::int64_t ticks) { return static_cast<float>(ticks) * 0.0001f; }

} // namespace

std::shared_ptr<ProcessorInfo> GetNewProfiler() {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    // Indices aren't reused, so one kept after DestroyProfiler finds nothing instead of a newer
    // record.
    return live.emplace_back(std::make_shared<ProcessorInfo>(nextIndex++));
}

std::shared_ptr<ProcessorInfo> GetProfiler(std::int64_t index) {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    const auto found = std::ranges::find(live, index, [](const auto& processor) { return processor->Index; });
    return found == live.end() ? nullptr : *found;
}

void DestroyProfiler(const std::shared_ptr<ProcessorInfo>& processor) {
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    std::erase(live, processor);
}

std::string GetData() {
    static constexpr struct {
        std::string_view name;
        ProcessorStopwatch ProcessorInfo::*stopwatch;
    } categories[] = {
        {"Tick", &ProcessorInfo::Tick},
        {"Scheduler", &ProcessorInfo::Scheduler},
        {"Pathfinding", &ProcessorInfo::Pathfinding},
        {"Inputs", &ProcessorInfo::Inputs},
        {"Updates", &ProcessorInfo::Updates},
        {"AI", &ProcessorInfo::AI},
    };
    auto& [sync, nextIndex, live] = processors();
    const std::lock_guard lock(sync);
    // Without records this is 1, which avoids a division by zero and prints zeros.
    const auto count = std::max<std::int64_t>(1, std::ssize(live));
    std::string text = "Logic";
    for (const auto& [name, stopwatch] : categories) {
        // Two records with averages of 10,000 and 30,000 and maxima of 20,000 and 60,000 print an
        // average of 2, a max of 4 and a top of 6.
        std::int64_t averages = 0;
        std::int64_t maxima = 0;
        std::int64_t top = 0;
        for (const auto& processor : live) {
            // Read once, because a sample added between two reads could make max and top disagree.
            const std::int64_t max = ((*processor).*stopwatch).Max();
            averages += ((*processor).*stopwatch).Average();
            maxima += max;
            top = std::max(top, max);
        }
        text += Engine::Format(
            "\n{0, -20} - average: {1, -30}, max: {2, -30}, top: {3, -30}",
            name,
            Milliseconds(averages / count),
            Milliseconds(maxima / count),
            Milliseconds(top));
    }
    return text;
}

} // namespace GameCore::Diagnostics::Profiler::ProcessorProfiler
