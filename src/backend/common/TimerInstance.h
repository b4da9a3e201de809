#pragma once

#include "engine/scene/SceneObject.h"
#include "reactive/cells/Cell.h"

#include <cstdint>
#include <memory>

namespace GameCore {

/// The backend's clock, counted on between its answers. Time in the background isn't counted.
class TimerInstance final : public Engine::Component {
public:
    /// The newest one. The application adds it before the first answer; until then this throws.
    static TimerInstance& Inst() { return *current; }

    /// Whole seconds since the last `SetServerTime`.
    const ICell<int>& TimeSinceLastSync() const { return elapsedTimeSinceLastSync; }
    /// The backend's time in seconds.
    const ICell<std::int64_t>& Timer() const { return serverTime; }
    const ICell<int>& MinutesFromStart() const { return minutesFromStart; }

    /// A new cell of what is left of the seconds that the last answer reported. It goes on below 0.
    std::shared_ptr<ICell<int>> Countdown(const ICell<int>& syncedSeconds) const;

    void SetServerTime(std::int64_t time);

private:
    void onCreate() override;
    void onFixedStep() override;
    void onPause() override { paused = true; }
    void onResume() override { paused = false; }
    void UpdateCells();

    static inline Engine::Handle<TimerInstance> current;

    std::int64_t lastServerTime = 0;
    std::int64_t stepsSinceLastSync = 0;
    std::int64_t stepsSinceStart = 0;
    bool paused = false;
    Cell<int> elapsedTimeSinceLastSync;
    Cell<std::int64_t> serverTime;
    Cell<int> minutesFromStart;
};

} // namespace GameCore
