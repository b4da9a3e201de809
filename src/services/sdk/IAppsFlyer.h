#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <map>
#include <string>

namespace Sdk {

struct ConversionReceiver {
    GameCore::Callback<const std::string&> onSuccess; ///< gets a JSON text
    GameCore::Callback<const std::string&> onFail;
    /// These are called when a link has opened the application.
    GameCore::Callback<const std::string&> onAppOpenAttribution{};
    GameCore::Callback<const std::string&> onAppOpenAttributionFailure{};
};

/// An attribution SDK. It may be started more than once, and every receiver gets the conversion data.
class IAppsFlyer : public Engine::Ambient<IAppsFlyer> {
public:
    virtual void SetHost(const std::string& prefix, const std::string& host) = 0;
    virtual void SetCustomerUserId(const std::string& id) = 0;
    virtual void SetIsDebug(bool debug) = 0;
    virtual void
    InitSdk(const std::string& devKey, const std::string& appId, ConversionReceiver receiver) = 0;
    virtual void StartSdk() = 0;

    /// Empty until the SDK has been started.
    virtual std::string AppsFlyerId() const = 0;
    virtual void SendEvent(const std::string& name, const std::map<std::string, std::string>& values) = 0;
};

} // namespace Sdk
