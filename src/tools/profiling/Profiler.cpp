#include "tools/profiling/Profiler.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "tools/profiling/ProcessorProfiler.h"

#include <condition_variable>
#include <mutex>
#include <string_view>
#include <thread>

namespace GameCore::Diagnostics::Profiler {
namespace {

// There is no garbage collector, so these figures are always zero.
constexpr std::string_view garbageData = "GC\n"
                                         "Memory - \t\t\t\taverage: 0 KB, \t\t\t\tmax: 0 KB\n"
                                         "Time - \t\t\t\t\taverage: 0 ms, \t\t\t\tmax 0 ms";

std::mutex sync;
std::condition_variable_any stopping;
std::filesystem::path path;
std::chrono::milliseconds period;
std::jthread writer; // declared last, so that it is joined before the other members are destroyed

void WriterJob(std::stop_token stop) {
    std::unique_lock lock(sync);
    while (!stopping.wait_for(lock, stop, period, [&] { return stop.stop_requested(); })) {
        const std::filesystem::path file = path;
        lock.unlock();
        try {
            Engine::Files::Replace(file, ProcessorProfiler::GetData().append("\n\n").append(garbageData));
        } catch (...) {
            Engine::LogCurrentException("Profiler");
        }
        lock.lock();
    }
}

} // namespace

void Start(const std::filesystem::path& filePath, std::chrono::milliseconds writePeriod) {
    const std::lock_guard lock(sync);
    path = filePath;
    period = writePeriod;
    if (!writer.joinable()) writer = std::jthread(WriterJob);
}

void Stop() {
    std::jthread ending; // joined without the lock, which the thread still takes
    const std::lock_guard lock(sync);
    ending.swap(writer);
}

} // namespace GameCore::Diagnostics::Profiler
