/*
 * Checks each frame for a profile, then configures and starts the AppsFlyer SDK once and passes
 * its conversion answers on to the data manager.
 */
#include "services/uploads/AppsFlyerTrackerCallbacks.h"

#include "backend/profile/Profile.h"
#include "services/IGameShell.h"
#include "services/sdk/IAppsFlyer.h"
#include "services/uploads/AppsFlyerDataManager.h"

namespace GameCore::Net {

AppsFlyerTrackerCallbacks::AppsFlyerTrackerCallbacks(
    std::string key, std::string appId, Engine::Handle<AppsFlyerDataManager> receiver)
    : devKey(std::move(key)), storeId(std::move(appId)), manager(std::move(receiver)) {}

void AppsFlyerTrackerCallbacks::onFrame() {
    const auto profile = Data::Profile::Inst().value();
    if (!profile) return;
    enabled(false);
    Init(std::to_string(profile->UserId().value()));
}

void AppsFlyerTrackerCallbacks::Init(const std::string& userId) {
    // Both callbacks capture `this` and are bound to the member `connections`. The two callbacks
    // for opened links stay empty.
    const Sdk::ConversionReceiver receiver{
        .onSuccess = {connections, [this](const std::string& data) { manager->SetData(data); }},
        .onFail = {connections, [this](const std::string& error) { manager->SetError(error); }},
    };
    Sdk::IAppsFlyer& sdk = Sdk::IAppsFlyer::Current();
    // The user id is set before the start, so that AppsFlyer can attach it to the install it
    // reports then.
    sdk.SetCustomerUserId(userId);
    sdk.SetIsDebug(!IGameShell::Current().isReleaseVersion());
    sdk.InitSdk(devKey, storeId, receiver);
    sdk.StartSdk();
}

} // namespace GameCore::Net
