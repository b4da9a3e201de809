/*
 * Activates AppMetrica for a user, with logs on and sessions that time out after 120 seconds;
 * `firstActivationAsUpdate` comes out false.
 */
#include "services/analytics/AppMetricaActivator.h"

#include "services/sdk/IAppMetrica.h"

namespace GameCore::Statistics::AppMetricaActivator {

void Activate(const std::string& apiKey, const std::string& userId) {
    Sdk::IAppMetrica::Current().Activate(
        {.apiKey = apiKey,
         .userProfileId = userId,
         .firstActivationAsUpdate = !IsFirstLaunch(),
         .sessionTimeoutSeconds = 120,
         .logs = true});
}

} // namespace GameCore::Statistics::AppMetricaActivator
