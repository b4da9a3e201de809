/*
 * Declares the calls that give an attribution SDK its key, user id and store type, connect it,
 * send it events and ask it for attribution data, which arrives through a callback as a map of
 * texts.
 */
#pragma once

#include "backend/common/Callback.h"
#include "engine/core/Ambient.h"

#include <map>
#include <optional>
#include <string>

namespace Sdk {

enum class AppStoreType { GooglePlay };

/// An attribution SDK. `Init` comes before all other calls.
class ITenjin : public Engine::Ambient<ITenjin> {
public:
    using AttributionInfo = std::map<std::string, std::string>;

    virtual void Init(const std::string& sdkKey) = 0;
    virtual void SetCustomerUserId(const std::string& id) = 0;
    virtual void SetAppStoreType(AppStoreType type) = 0;
    virtual void Connect() = 0;
    virtual void SubscribeAppLovinImpressions() = 0;

    virtual std::string AnalyticsInstallationId() const = 0;
    virtual void GetAttributionInfo(GameCore::Callback<AttributionInfo> onInfo) = 0;
    // An absent `value` is distinct from an empty text.
    virtual void SendEvent(const std::string& name, const std::optional<std::string>& value) = 0;
};

} // namespace Sdk
