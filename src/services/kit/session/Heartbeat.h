#pragma once

#include "engine/core/Routine.h"
#include "services/kit/session/SessionStep.h"

namespace QuendryKit {

/// Tells the kit's backend that the player is still there, and when the application goes to the background.
class Heartbeat final : public SessionStep {
public:
    using SessionStep::SessionStep;

    /// Never ends. The period grows in stages: the first covers two minutes, each later one a minute.
    Engine::Routine NotifyPlaySessionInProgress();
    /// Sends one at once, beside the queue.
    void TryNotifySessionInProgress();

private:
    void onPause() override { TryNotifySessionInProgress(); }
};

} // namespace QuendryKit
