/*
 * Wraps the Tenjin SDK behind a started flag in the `KitContext`. `Init` sets the flag, and the
 * other calls reach the SDK through `TenjinInstance`, which hides it until then.
 */
#include "services/kit/attribution/TenjinController.h"

#include "engine/core/text/Format.h"
#include "services/kit/KitContext.h"

#include <stdexcept>

namespace QuendryKit::Tenjin::TenjinController {

void Init(const std::string& customerId, const std::string& sdkKey) {
    Engine::LogInfo(Engine::Format("[QuendryKit][TenjinController] SetCustomerUserId: id = {0}", customerId));
    if (sdkKey.empty()) throw std::logic_error("Tenjin SDK KEY not provided!");

    Sdk::ITenjin& sdk = Sdk::ITenjin::Current();
    sdk.Init(sdkKey);
    // The customer id and store are set before `Connect`, so the first connection already has
    // them.
    sdk.SetCustomerUserId(customerId);
    sdk.SetAppStoreType(Sdk::AppStoreType::GooglePlay);
    sdk.Connect();
    sdk.SubscribeAppLovinImpressions();
    KitContext::Current().tenjinInstallationId = sdk.AnalyticsInstallationId();
    // Set last, so an exception in an earlier step leaves the SDK hidden.
    KitContext::Current().tenjinStarted = true;
}

Sdk::ITenjin* TenjinInstance() {
    return KitContext::Current().tenjinStarted ? &Sdk::ITenjin::Current() : nullptr;
}

void TenjinConnect() {
    if (Sdk::ITenjin* sdk = TenjinInstance()) sdk->Connect();
}

void GetAttributionInfo(std::function<void(const Sdk::ITenjin::AttributionInfo&)> onInfo) {
    Sdk::ITenjin* const sdk = TenjinInstance();
    if (!sdk) return Engine::LogError("[QuendryKit][TenjinController] GetAttributionInfo: Not initialized!");

    // Keeps a copy of `onInfo`, since the answer may come after this function has returned. `info`
    // is taken by value because `[]` adds the id's entry if it is missing, and an empty one is
    // then filled from the SDK.
    const auto complete = [sdk, onInfo](Sdk::ITenjin::AttributionInfo info) {
        if (std::string& id = info["analytics_installation_id"]; id.empty())
            id = sdk->AnalyticsInstallationId();
        onInfo(info);
    };
    sdk->GetAttributionInfo({KitContext::Current().connections, complete});
}

} // namespace QuendryKit::Tenjin::TenjinController
