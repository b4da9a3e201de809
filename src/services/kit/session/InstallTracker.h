#pragma once

#include "engine/core/Routine.h"
#include "services/kit/session/SessionStep.h"

namespace QuendryKit {

/// Reports the install and its attribution. What the backend refuses is sent again at the next start.
class InstallTracker final : public SessionStep {
public:
    InstallTracker(RestAPI::QuendryRestAPI& restApi, const AbGroups& groups, float referrerTimeoutSeconds)
        : SessionStep(restApi, groups), referrerTimeout(referrerTimeoutSeconds) {}

    Engine::Routine TrackInstallWhenFirstLaunch();
    Engine::Routine InitAndSendAttributionIfNeeded();
    /// From now on, a heartbeat answered with 404 restores the install. Call it after the first launch has
    /// been tracked: until then the backend doesn't know the install, and a second request would displace the
    /// first.
    void WatchForLostInstall();

private:
    Engine::Routine TrackInstall(bool restored);

    float referrerTimeout;
};

} // namespace QuendryKit
