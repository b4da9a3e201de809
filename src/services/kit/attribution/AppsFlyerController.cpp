/*
 * Starts the AppsFlyer SDK and turns its callbacks into state that a routine can wait for. The
 * conversion callbacks write to `conversionData` in the `KitContext`, and `WaitCallbackOrTimeout`
 * checks the state there once a frame until it changes or time runs out. Statistics later read the
 * same record.
 */
#include "services/kit/attribution/AppsFlyerController.h"

#include "services/common/Deadline.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/sdk/IAppsFlyer.h"

#include <stdexcept>

namespace QuendryKit::AF::AppsFlyerController {
namespace {

using GameCore::Attribution::CallbackState;

constexpr int CallbackTimeoutSeconds = 180;

// Replaces the whole record, state included, which ends the wait.
void OnConversionDataSuccess(const std::string& data) {
    KitContext::Current().conversionData = {data, CallbackState::DataReceived};
    Logger::Log("AppsFlyerController: onConversionDataSuccess = {0}", data);
}

// An error ends the wait too, so a failure doesn't use up the full 180 seconds.
void OnConversionDataFail(const std::string& error) {
    KitContext::Current().conversionData.state = CallbackState::DataError;
    KitContext::Current().conversionData.error = error;
    Logger::LogError("AppsFlyerController: onConversionDataFail = {0}", error);
}

// Only logged: it leaves the conversion state alone and so doesn't end the wait.
void OnAppOpenAttribution(const std::string& data) {
    Logger::Log("AppsFlyerController: onAppOpenAttribution  = {0}", data);
}

void OnAppOpenAttributionFailure(const std::string& error) {
    Logger::LogError("AppsFlyerController: onAppOpenAttributionFailure = {0}", error);
}

void StartSdk(const AppsFlyerConfig& config, const std::string& customerId) {
    Sdk::IAppsFlyer& sdk = Sdk::IAppsFlyer::Current();
    // Both parts bring their own leading space, so customer "7" without a known id logs "Starting
    // AppsFlyer initialization with customer ID 7."
    const std::string customer = customerId.empty() ? "" : " with customer ID " + customerId;
    const std::string known = sdk.AppsFlyerId().empty() ? "" : " AppsFlyerId == " + sdk.AppsFlyerId();
    Logger::Log("Starting AppsFlyer initialization{0}.{1}", customer, known);
    if (config.AppKey.empty()) throw std::invalid_argument("AppsFlyer app key cannot be null or empty.");

    auto& owner = KitContext::Current().connections;
    if (!config.Host.empty()) sdk.SetHost("", config.Host);
    const Sdk::ConversionReceiver receiver{
        .onSuccess = {owner, OnConversionDataSuccess},
        .onFail = {owner, OnConversionDataFail},
        .onAppOpenAttribution = {owner, OnAppOpenAttribution},
        .onAppOpenAttributionFailure = {owner, OnAppOpenAttributionFailure},
    };
    // The receiver goes in before `StartSdk`, so the callbacks are in place when the SDK begins to
    // work.
    sdk.InitSdk(config.AppKey, config.AppId, receiver);
    sdk.StartSdk();
    sdk.SetCustomerUserId(customerId);
    sdk.SetIsDebug(config.Debug);
}

} // namespace

// Not a coroutine itself: the SDK starts, and a missing key throws, during this call rather than
// when the returned routine runs.
Engine::Routine Init(const AppsFlyerConfig& config, const std::string& customerId) {
    StartSdk(config, customerId);
    return WaitCallbackOrTimeout(CallbackTimeoutSeconds);
}

Engine::Routine WaitCallbackOrTimeout(int seconds) {
    const GameCore::Deadline limit(seconds);
    // The state is checked before the deadline, so data that arrive in the last frame still count.
    // After a timeout the state stays `NoCallback`, and a late callback can still fill the record.
    while (KitContext::Current().conversionData.state == CallbackState::NoCallback) {
        if (limit.finished())
            co_return Logger::LogError(
                "AppsFlyerController: unable to get conversion data after {0} seconds.", seconds);
        co_yield Engine::NextFrame{};
    }
}

} // namespace QuendryKit::AF::AppsFlyerController
