#pragma once

#include "backend/common/MonoSingleton.h"
#include "services/sdk/IFirebase.h"

namespace GameCore::Statistics {

/// Starts Firebase Analytics when it is created.
class FirebaseController final : public MonoSingleton<FirebaseController> {
public:
    /// Stays false for the whole run if the SDK lacks something that it depends on.
    static bool IsInitialized() { return Instance() && Instance()->isInitialized; }
    /// Drops the event unless the SDK is initialised.
    static void SendEvent(const std::string& name, const std::vector<Sdk::EventParameter>& parameters = {});

private:
    void onCreate() override;

    bool isInitialized = false;
    ConnectionCollector connections;
};

} // namespace GameCore::Statistics
