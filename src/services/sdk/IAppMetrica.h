/*
 * Declares the interface through which the game activates an analytics SDK with a config and then
 * hands it events, each a name with a JSON text.
 */
#pragma once

#include "engine/core/Ambient.h"

#include <string>

namespace Sdk {

struct AppMetricaConfig {
    std::string apiKey;
    std::string userProfileId;
    bool firstActivationAsUpdate = false;
    int sessionTimeoutSeconds = 0;
    bool logs = false;
};

/// An analytics SDK.
class IAppMetrica : public Engine::Ambient<IAppMetrica> {
public:
    virtual void Activate(const AppMetricaConfig& config) = 0;
    virtual bool IsActivated() const = 0;
    virtual void ReportEvent(const std::string& name, const std::string& json) = 0;
    virtual void SendEventsBuffer() = 0;
};

} // namespace Sdk
