/*
 * Derives the calendar from a single tick counter, as the time passed since a UTC moment at tick
 * zero.
 */
#include "engine/core/time/ManualTime.h"

#include <cmath>

namespace Engine {

// Keeps the source it replaces for the destructor to put back, so nested instances must end in
// reverse order.
ManualTime::ManualTime() : previous(Install(this)) {
    using namespace std::chrono;
    utcAtZero = sys_days{2024y / January / 1};
}

ManualTime::~ManualTime() { Install(previous); }

void ManualTime::Advance(double seconds) {
    ticks += std::llround(seconds * static_cast<double>(TicksPerSecond));
}

// Subtracts the time already passed, so that UtcNow gives `utc` at the current tick.
void ManualTime::SetUtc(UtcTime utc) { utcAtZero = utc - (UtcNow() - utcAtZero); }

void ManualTime::SetLocalOffset(std::chrono::minutes offset) { localOffset = offset; }

std::int64_t ManualTime::Ticks() const { return ticks; }

UtcTime ManualTime::UtcNow() const {
    return utcAtZero + std::chrono::milliseconds(ticks / TicksPerMillisecond);
}

LocalTime ManualTime::LocalNow() const { return LocalTime{UtcNow().time_since_epoch() + localOffset}; }

} // namespace Engine
