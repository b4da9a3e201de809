#pragma once

#include "engine/core/time/TimeSource.h"
#include "engine/scene/SceneObject.h"

#include <cstdint>

namespace GameCore {

/// Converts between calendar times and timestamps, which are whole seconds since 1970.
class TimeTools final : public Engine::Component {
public:
    /// The backend's time, if a component counts it on. The game has none, so this is 0 there: it uses the
    /// `Timer` of `TimerInstance`.
    static inline std::int64_t ServerTime = 0;
    static Engine::LocalTime ServerDateTime() { return GetDateTimeFromTimestamp(ServerTime); }

    static Engine::LocalTime GetDateTimeFromTimestamp(std::int64_t ts);
    static std::int64_t GetTimestampFromDateTime(Engine::LocalTime dt);
    /// What the phone's calendar shows at that time of the backend.
    static Engine::LocalTime GetLocalTimeFromServerTimestamp(std::int64_t ts);
    /// To the nearest half hour.
    static Engine::LocalTime RoundOffDateTimeMinutes(Engine::LocalTime dt);
    static std::int64_t CurrentTimeInSeconds();

private:
    void onFrame() override;

    float timer = 1; ///< seconds until the next count
};

} // namespace GameCore
