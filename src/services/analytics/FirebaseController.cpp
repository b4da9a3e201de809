/*
 * Asks Firebase on creation whether its dependencies are available, and passes events on once the
 * answer is yes; events sent before that are dropped, not queued.
 */
#include "services/analytics/FirebaseController.h"

#include "engine/core/Log.h"

namespace GameCore::Statistics {

void FirebaseController::SendEvent(
    const std::string& name, const std::vector<Sdk::EventParameter>& parameters) {
    if (IsInitialized()) Sdk::IFirebase::Current().LogEvent(name, parameters);
}

void FirebaseController::onCreate() {
    MonoSingleton::onCreate();
    const auto onStatus = [this](const std::string& status) {
        // Any status other than `Available` keeps events blocked.
        isInitialized = status == Sdk::IFirebase::Available;
        if (!isInitialized) Engine::LogError("Could not resolve all Firebase dependencies: " + status);
    };
    Sdk::IFirebase::Current().CheckAndFixDependencies({connections, onStatus});
}

} // namespace GameCore::Statistics
