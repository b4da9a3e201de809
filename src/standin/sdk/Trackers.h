/*
 * Declares the local versions of the analytics and attribution services. They share the call list
 * handed to their constructors, so the order of calls across services can be checked. Public
 * members hold the answers and should be set before the call that uses them, while private members
 * keep the little state that getters report. One-line overrides record their call and have no
 * other effect.
 */
#pragma once

#include "services/sdk/IAppMetrica.h"
#include "services/sdk/IAppsFlyer.h"
#include "services/sdk/IFacebook.h"
#include "services/sdk/IFirebase.h"
#include "services/sdk/ITenjin.h"
#include "standin/sdk/Recorder.h"

namespace Standin {

class AppsFlyer final : public Sdk::IAppsFlyer, Recorder {
public:
    // `NeverAnswers` stands for a service that stays silent, which lets a test reach the game's
    // handling of a missing reply.
    enum class Conversion { Succeeds, Fails, NeverAnswers };

    using Recorder::Recorder;

    // Read in `StartSdk`, not in `InitSdk`, so it can still be changed between the two calls.
    Conversion conversion = Conversion::Succeeds;
    // Passed on unparsed to `onSuccess`. It is used when `conversion` is `Succeeds`, and has no
    // effect otherwise.
    std::string conversionData = R"({"af_status":"Organic"})";
    Conversion appOpen = Conversion::NeverAnswers; ///< for a launch by a link

    void SetHost(const std::string& prefix, const std::string& host) override;
    void SetCustomerUserId(const std::string& id) override { Record("AppsFlyer.SetCustomerUserId {0}", id); }
    void SetIsDebug(bool debug) override { Record("AppsFlyer.SetIsDebug {0}", debug); }
    void
    InitSdk(const std::string& devKey, const std::string& appId, Sdk::ConversionReceiver receiver) override;
    void StartSdk() override;
    // Empty until `StartSdk` has been called. The id is already there when the conversion
    // callbacks run, because they are posted after the flag is set.
    std::string AppsFlyerId() const override { return started ? "local-appsflyer" : ""; }
    void SendEvent(const std::string& name, const std::map<std::string, std::string>& values) override;

private:
    // Receivers from `InitSdk` that `StartSdk` hasn't served yet. One that is added after the
    // start waits for the next call of `StartSdk`.
    std::vector<Sdk::ConversionReceiver> unanswered;
    bool started = false;
};

class Tenjin final : public Sdk::ITenjin, Recorder {
public:
    using Recorder::Recorder;

    // Copied when `GetAttributionInfo` is called. By default it describes an install that came
    // from no ad.
    AttributionInfo attributionInfo = {{"ad_network", "organic"}};

    void Init(const std::string&) override { Record("Tenjin.Init"); }
    void SetCustomerUserId(const std::string& id) override { Record("Tenjin.SetCustomerUserId {0}", id); }
    // The record names the call but not the chosen store type, so a test can't tell the types
    // apart by it.
    void SetAppStoreType(Sdk::AppStoreType) override { Record("Tenjin.SetAppStoreType"); }
    void Connect() override { Record("Tenjin.Connect"); }
    void SubscribeAppLovinImpressions() override { Record("Tenjin.SubscribeAppLovinImpressions"); }
    // Unlike `AppsFlyerId`, this is available from the beginning, without `Init` or `Connect`.
    std::string AnalyticsInstallationId() const override { return "local-tenjin"; }
    void GetAttributionInfo(GameCore::Callback<AttributionInfo> onInfo) override;
    void SendEvent(const std::string& name, const std::optional<std::string>& value) override;
};

class AppMetrica final : public Sdk::IAppMetrica, Recorder {
public:
    using Recorder::Recorder;

    void Activate(const Sdk::AppMetricaConfig& config) override;
    bool IsActivated() const override { return activated; }
    void ReportEvent(const std::string& name, const std::string& json) override;
    void SendEventsBuffer() override { Record("AppMetrica.SendEventsBuffer"); }

private:
    // Set by `Activate` and never reset, so it holds for the lifetime of the object. Events are
    // recorded whether or not it is set.
    bool activated = false;
};

class Firebase final : public Sdk::IFirebase, Recorder {
public:
    using Recorder::Recorder;

    // The text that `CheckAndFixDependencies` hands to its callback. Set another one to play a
    // device on which the check doesn't succeed.
    std::string status = Available;

    void CheckAndFixDependencies(GameCore::Callback<const std::string&> onStatus) override;
    void LogEvent(const std::string& name, const std::vector<Sdk::EventParameter>& parameters) override;
};

class Facebook final : public Sdk::IFacebook, Recorder {
public:
    using Recorder::Recorder;

    void Init() override { Record("Facebook.Init"); }
};

} // namespace Standin
