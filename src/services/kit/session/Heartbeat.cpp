/*
 * Sends session notifications at a period that changes in stages up to a limit, and one more on
 * pause, which is offered to the queue and also sent beside it.
 */
#include "services/kit/session/Heartbeat.h"

#include "engine/core/math/Numbers.h"
#include "services/kit/Logger.h"
#include "services/kit/QuendryKitConfig.h"
#include "services/kit/requests/NetSystem.h"
#include "services/kit/requests/QuendryRestAPI.h"

#include <algorithm>

namespace QuendryKit {
namespace {

constexpr float FirstStageSeconds = 120;
constexpr float LaterStageSeconds = 60;

int BeatsIn(float seconds, float period) {
    // Rounds up, so that a stage lasts at least its full length: 60 seconds at a period of 40 give
    // 2 beats, which take 80.
    return std::max(1, Engine::Truncate(std::ceil(seconds / period)));
}

} // namespace

Engine::Routine Heartbeat::NotifyPlaySessionInProgress() {
    // A copy, so later changes of the configuration don't reach a running routine.
    const SessionTrackingConfig tracking = QuendryKitConfig::Get().SessionTracking;
    Logger::Log(
        "Starting periodic session-in-progress notifications (every {0} seconds).",
        tracking.RequestPeriodSec);

    float period = tracking.RequestPeriodSecInitial;
    co_yield Engine::Seconds{period};
    for (int beats = BeatsIn(FirstStageSeconds, period);; beats = BeatsIn(LaterStageSeconds, period)) {
        for (int beat = 0; beat < beats; ++beat) {
            api.NotifySessionInProgress({abGroups.GetGroup(AbGroupsRequestType::AuthLive), period});
            co_yield Engine::Seconds{period};
        }
        period = std::max(period + tracking.RequestPeriodSecStep, tracking.RequestPeriodSecInitial);
        // The limit is applied last, so from the second stage on it wins even over a larger
        // initial period.
        period = std::min(period, tracking.RequestPeriodSec);
    }
}

void Heartbeat::TryNotifySessionInProgress() {
    // A paused application runs no frames, so the queue would send the request only after the resume.
    api.netSystem().SingleRequest(
        api.NotifySessionInProgress({abGroups.GetGroup(AbGroupsRequestType::AuthLive), 0}));
}

} // namespace QuendryKit
