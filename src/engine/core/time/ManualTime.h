#pragma once

#include "engine/core/time/TimeSource.h"

#include <atomic>

namespace Engine {

/// Time that advances only when it is told to. It is the current source while it exists, so a match of twenty
/// minutes can be played in seconds.
class ManualTime final : public TimeSource {
public:
    ManualTime();
    ~ManualTime() override;
    ManualTime(const ManualTime&) = delete;
    ManualTime& operator=(const ManualTime&) = delete;

    void Advance(double seconds);
    /// Sets the calendar without moving the ticks, as a user does who corrects the phone's clock.
    void SetUtc(UtcTime utc);
    void SetLocalOffset(std::chrono::minutes offset);

    std::int64_t Ticks() const override;
    UtcTime UtcNow() const override;
    LocalTime LocalNow() const override;

private:
    const TimeSource* previous;
    std::atomic<std::int64_t> ticks = 0;
    UtcTime utcAtZero;
    std::chrono::minutes localOffset{0};
};

} // namespace Engine
