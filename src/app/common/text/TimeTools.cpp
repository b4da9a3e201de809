#include "app/common/text/TimeTools.h"

#include "engine/core/time/FrameClock.h"

namespace GameCore {

using std::chrono::seconds;

Engine::LocalTime TimeTools::GetDateTimeFromTimestamp(std::int64_t ts) {
    return Engine::LocalTime(seconds(ts));
}

std::int64_t TimeTools::GetTimestampFromDateTime(Engine::LocalTime dt) {
    return std::chrono::duration_cast<seconds>(dt.time_since_epoch()).count();
}

Engine::LocalTime TimeTools::GetLocalTimeFromServerTimestamp(std::int64_t ts) {
    return GetDateTimeFromTimestamp(ts - (ServerTime - GetTimestampFromDateTime(Engine::LocalNow())));
}

Engine::LocalTime TimeTools::RoundOffDateTimeMinutes(Engine::LocalTime dt) {
    using namespace std::chrono_literals;
    return std::chrono::floor<std::chrono::duration<int, std::ratio<1800>>>(dt + 15min);
}

std::int64_t TimeTools::CurrentTimeInSeconds() {
    return std::chrono::duration_cast<seconds>(Engine::UtcNow().time_since_epoch()).count();
}

void TimeTools::onFrame() {
    for (timer -= clock().frameTime(); timer <= 0; ++timer) ++ServerTime;
}

} // namespace GameCore
