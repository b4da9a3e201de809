/*
 * Converts the engine's clocks, which count milliseconds from 1970, to ticks since the year 1, and
 * checks the range of such values.
 */
#include "backend/common/DateTicks.h"

#include "engine/core/time/TimeSource.h"

namespace GameCore::DateTicks {
namespace {

constexpr std::int64_t TicksUntil1970 = 621'355'968'000'000'000;
constexpr std::int64_t TicksUntil10000 = 3'155'378'976'000'000'000;

std::int64_t FromUnixTime(std::chrono::milliseconds time) {
    // One second after the start of 1970 is 1000 ms, which adds 10,000,000 ticks to the offset.
    return TicksUntil1970 + time.count() * Engine::TimeSource::TicksPerMillisecond;
}

} // namespace

std::int64_t UtcNow() { return FromUnixTime(Engine::UtcNow().time_since_epoch()); }

std::int64_t LocalNow() { return FromUnixTime(Engine::LocalNow().time_since_epoch()); }

// The upper bound is excluded, as it is the first tick of the year 10000.
bool IsValid(std::int64_t ticks) { return ticks >= 0 && ticks < TicksUntil10000; }

} // namespace GameCore::DateTicks
