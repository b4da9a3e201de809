#pragma once

#include "engine/core/Routine.h"
#include "services/kit/session/SessionStep.h"

namespace QuendryKit {

/// Reports the install and its attribution. What the backend refuses is sent again at the next start. A
/// heartbeat answered with 404 means that the backend has lost the install, which is then restored.
class InstallTracker final : public SessionStep {
public:
    InstallTracker(RestAPI::QuendryRestAPI& restApi, const AbGroups& groups, float referrerTimeoutSeconds)
        : SessionStep(restApi, groups), referrerTimeout(referrerTimeoutSeconds) {}

    Engine::Routine TrackInstallWhenFirstLaunch();
    Engine::Routine InitAndSendAttributionIfNeeded();

private:
    void onCreate() override;
    Engine::Routine TrackInstall(bool restored);

    float referrerTimeout;
};

} // namespace QuendryKit
