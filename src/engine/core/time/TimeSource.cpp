/*
 * Provides the clocks through one replaceable pointer: Current follows it, or falls back to the
 * system's clocks while it is null. Install swaps it and hands back the previous source, which the
 * caller can put back later. The pointer owns nothing, so a source has to outlive its
 * installation.
 */
#include "engine/core/time/TimeSource.h"

#include <atomic>
#include <ctime>
#include <ratio>

namespace Engine {
namespace {

using std::chrono::duration_cast;
using std::chrono::milliseconds;

class SystemTime final : public TimeSource {
public:
    std::int64_t Ticks() const override {
        using TickDuration = std::chrono::duration<std::int64_t, std::ratio<1, TicksPerSecond>>;
        // The steady clock ignores changes of the system's date, so a later reading is never
        // smaller.
        return duration_cast<TickDuration>(std::chrono::steady_clock::now().time_since_epoch()).count();
    }

    UtcTime UtcNow() const override {
        return std::chrono::floor<milliseconds>(std::chrono::system_clock::now());
    }

    LocalTime LocalNow() const override {
        const UtcTime utc = UtcNow();
        const std::time_t seconds = std::chrono::floor<std::chrono::seconds>(utc).time_since_epoch().count();
        std::tm local{};
        localtime_r(&seconds, &local);
        // Shifting the UTC value keeps the milliseconds, which std::tm lacks.
        return LocalTime{utc.time_since_epoch() + std::chrono::seconds(local.tm_gmtoff)};
    }
};

// Atomic, since the profiler's threads read the time too.
std::atomic<const TimeSource*> installed = nullptr;

} // namespace

const TimeSource& TimeSource::Current() {
    static const SystemTime systemTime;
    // Pairs with the release in Install: whoever sees a source also sees what was written to it
    // before.
    const TimeSource* source = installed.load(std::memory_order_acquire);
    return source ? *source : systemTime;
}

const TimeSource* TimeSource::Install(const TimeSource* source) {
    return installed.exchange(source, std::memory_order_acq_rel);
}

} // namespace Engine
