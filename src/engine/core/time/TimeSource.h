#pragma once

#include <chrono>
#include <cstdint>

namespace Engine {

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;
using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;

/// The source of all time: frames, stopwatches and calendar times. The product reads the system's clocks; a
/// test creates a ManualTime and advances it explicitly.
class TimeSource {
public:
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerMillisecond = TicksPerSecond / 1000;

    /// Returns the newest ManualTime, or else the system's clocks.
    static const TimeSource& Current();

    virtual ~TimeSource() = default;

    /// Returns monotonic time, in ticks of 100 ns.
    virtual std::int64_t Ticks() const = 0;
    virtual UtcTime UtcNow() const = 0;
    virtual LocalTime LocalNow() const = 0;

protected:
    /// Installs `source`, or the system's clocks for null, and returns the previous source.
    static const TimeSource* Install(const TimeSource* source);
};

inline UtcTime UtcNow() { return TimeSource::Current().UtcNow(); }
inline LocalTime LocalNow() { return TimeSource::Current().LocalNow(); }

} // namespace Engine
