/*
 * Records the calls to the analytics and attribution services as text, and answers those that
 * expect a reply from the scripted members. Conversion receivers given to `InitSdk` wait in
 * `unanswered` until `StartSdk` serves them. Event parameters are flattened into one line, so that
 * a test can compare a whole event with a single string.
 */
#include "standin/sdk/Trackers.h"

#include <utility>

namespace Standin {

void AppsFlyer::SetHost(const std::string& prefix, const std::string& host) {
    Record("AppsFlyer.SetHost {0}{1}", prefix, host);
}

// Nothing is answered yet: the receiver waits for `StartSdk`. The unnamed first argument is left
// out of the record.
void AppsFlyer::InitSdk(const std::string&, const std::string& appId, Sdk::ConversionReceiver receiver) {
    Record("AppsFlyer.InitSdk {0}", appId);
    unanswered.push_back(std::move(receiver));
}

void AppsFlyer::StartSdk() {
    Record("AppsFlyer.StartSdk");
    started = true;
    // The exchange empties the list as it is read, so a second `StartSdk` doesn't answer the same
    // receivers again.
    for (const Sdk::ConversionReceiver& receiver : std::exchange(unanswered, {})) {
        // The two settings are independent, so a receiver may get an answer for each.
        // `NeverAnswers` matches none of the conditions and posts nothing.
        if (conversion == Conversion::Succeeds) Later(receiver.onSuccess, conversionData);
        if (conversion == Conversion::Fails) Later(receiver.onFail, "No conversion data");
        if (appOpen == Conversion::Succeeds) Later(receiver.onAppOpenAttribution, R"({"link":"local"})");
        if (appOpen == Conversion::Fails) Later(receiver.onAppOpenAttributionFailure, "No link data");
    }
}

void AppsFlyer::SendEvent(const std::string& name, const std::map<std::string, std::string>& values) {
    std::string text;
    // Each pair brings its own leading space, and the map yields its keys in sorted order. The
    // event "buy" with id=x and gold=5 is recorded as "AppsFlyer.Event buy gold=5 id=x", and one
    // without values has no trailing space.
    for (const auto& [key, value] : values) text += Engine::Format(" {0}={1}", key, value);
    Record("AppsFlyer.Event {0}{1}", name, text);
}

void Tenjin::GetAttributionInfo(GameCore::Callback<AttributionInfo> onInfo) {
    Record("Tenjin.GetAttributionInfo");
    Later(onInfo, attributionInfo);
}

void Tenjin::SendEvent(const std::string& name, const std::optional<std::string>& value) {
    // Without a value the shorter format is chosen, which has no place for the second argument.
    Record(value ? "Tenjin.Event {0} {1}" : "Tenjin.Event {0}", name, value);
}

void AppMetrica::Activate(const Sdk::AppMetricaConfig& config) {
    Record("AppMetrica.Activate {0}", config.userProfileId);
    activated = true;
}

void AppMetrica::ReportEvent(const std::string& name, const std::string& json) {
    Record("AppMetrica.Event {0} {1}", name, json);
}

void Firebase::CheckAndFixDependencies(GameCore::Callback<const std::string&> onStatus) {
    Record("Firebase.CheckAndFixDependencies");
    // `status` is read when the callback runs, so a change made after the call still counts,
    // unlike the info in `GetAttributionInfo`, which is copied at the call.
    Later([this, onStatus] { onStatus(status); });
}

void Firebase::LogEvent(const std::string& name, const std::vector<Sdk::EventParameter>& parameters) {
    std::string text;
    // The pairs keep the order of the caller here, since they come in a vector and not in a sorted
    // map.
    for (const auto& [key, value] : parameters)
        text += Engine::Format(" {0}={1}", key, std::visit(Engine::ToText, value));
    Record("Firebase.Event {0}{1}", name, text);
}

} // namespace Standin
