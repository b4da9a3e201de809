/*
 * Counts fixed steps and derives from them the seconds since the last sync, the backend's time and
 * the minutes since the start. A sync and each counted step both end in UpdateCells, so the cells
 * are written in one place.
 */
#include "backend/common/TimerInstance.h"

#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"
#include "reactive/operators/Merge.h"

namespace GameCore {
namespace {

// Counting steps keeps the rounding error of their duration from adding up.
constexpr auto StepsPerSecond = static_cast<std::int64_t>(1 / Engine::FrameClock::FixedStepSeconds + 0.5f);

} // namespace

std::shared_ptr<ICell<int>> TimerInstance::Countdown(const ICell<int>& syncedSeconds) const {
    return Merge(syncedSeconds, elapsedTimeSinceLastSync, [](int synced, int elapsed) {
        // 30 reported seconds give 18 after 12 seconds and -5 after 35. In `double` the
        // subtraction can't overflow an `int`.
        return Engine::Truncate(static_cast<double>(synced) - elapsed);
    });
}

void TimerInstance::SetServerTime(std::int64_t time) {
    lastServerTime = time;
    stepsSinceLastSync = 0;
    UpdateCells();
}

void TimerInstance::onCreate() {
    if (current) current->object()->Destroy();
    current = this;
    onFixedStep();
}

void TimerInstance::onFixedStep() {
    if (paused) return;
    ++stepsSinceStart;
    ++stepsSinceLastSync;
    UpdateCells();
}

void TimerInstance::UpdateCells() {
    const auto elapsed = static_cast<int>(stepsSinceLastSync / StepsPerSecond);
    elapsedTimeSinceLastSync.value(elapsed);
    // The sum is unsigned, so an extreme server time wraps; overflow of a signed sum would be
    // undefined.
    serverTime.value(static_cast<std::int64_t>(static_cast<std::uint64_t>(lastServerTime) + elapsed));
    minutesFromStart.value(static_cast<int>(stepsSinceStart / StepsPerSecond / 60));
}

} // namespace GameCore
