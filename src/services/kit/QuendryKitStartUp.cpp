/*
 * Runs the kit's start-up as a chain of routines on one component. `Initialize` connects to a
 * server, tracks the install, authorises the player and opens the session, each step waiting for
 * the one before. The attribution SDKs are different: they start in the background before
 * authorisation, and `SendAttribution` waits for them near the end. The steps share `api` and
 * `install`, which `InitNetwork` sets, and the `KitContext`, where they leave what later steps and
 * other parts of the kit read.
 */
#include "services/kit/QuendryKitStartUp.h"

#include "backend/rest/RestClient.h"
#include "engine/core/RandomHex.h"
#include "services/common/Deadline.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/attribution/AppsFlyerController.h"
#include "services/kit/attribution/TenjinController.h"
#include "services/kit/device/AdvertisingIdHelper.h"
#include "services/kit/domains/DomainSelectionImpl.h"
#include "services/kit/domains/DomainSetStorage.h"
#include "services/kit/events/QuendryKitEvents.h"
#include "services/kit/monitoring/Storage.h"
#include "services/kit/requests/NetSystem.h"
#include "services/kit/requests/QuendryRestAPI.h"
#include "services/kit/session/AuthImpl.h"
#include "services/kit/session/Heartbeat.h"
#include "services/kit/session/InstallTracker.h"

#include <array>

namespace QuendryKit {
namespace {

namespace Domains = Infrastructure::DomainSelection;
namespace Monitoring = Infrastructure::ServiceMonitoring;

// How long a stalled request queue rests before it is told to check the server again.
constexpr float ResumeQueueSeconds = 30;

// Both SDK routines call this before they touch their SDK, so neither starts without an install
// id. `Initialize` therefore has to run the install tracking before `StartAttributionSdks`.
std::string RequireInstallId(std::string_view sdk) {
    const int id = PlayerPrefsStorage::InstallId.value();
    if (id != PlayerPrefsStorage::NoId) return std::to_string(id);
    throw std::logic_error(Engine::Format(
        "[QuendryKit] {0} initialization started, but InstallId is not obtained. "
        "InstallId is required for {0} initialization.",
        sdk));
}

// The event is tracked when the answer arrives, not when this returns. If Tenjin hasn't started,
// the controller logs an error and no event follows.
void SendTenjinAttributions() {
    Engine::LogInfo("QuendryKitStartUp SendTenjinAttribution");
    Tenjin::TenjinController::GetAttributionInfo([](const auto& info) {
        Engine::LogInfo("QuendryKitStartUp tenjin attributionInfo received");
        Events::QuendryKitEvents::TrackTenjinAttribution(info);
    });
}

} // namespace

Engine::Handle<QuendryKitStartUp> QuendryKitStartUp::Instance() { return KitContext::Current().startUp; }

bool QuendryKitStartUp::IsInitialized() { return KitContext::Current().isInitialized; }

const std::string& QuendryKitStartUp::ExternalUserId() { return KitContext::Current().externalUserId; }

// `InitTenjin` reads this id when `autoInitializeOnStart` is off, so it has to be set before the
// start-up gets that far.
void QuendryKitStartUp::ExternalUserId(std::string v) { KitContext::Current().externalUserId = std::move(v); }

AdvertisingIdSharingStatus QuendryKitStartUp::ExternalAdvertisingIdSharingStatus() {
    return KitContext::Current().externalSharingStatus;
}

// In EXTERNAL mode, a value other than `Waiting` releases `ReadAdvertisingId`, which checks it
// once a frame.
void QuendryKitStartUp::ExternalAdvertisingIdSharingStatus(AdvertisingIdSharingStatus v) {
    KitContext::Current().externalSharingStatus = v;
}

// Refuses when `onStart` launches the routine anyway, because a second run would add another
// network queue, install tracker and heartbeat to the object. For the same reason, call it only
// once.
void QuendryKitStartUp::StartInitialization() {
    if (options.autoInitializeOnStart)
        return Engine::LogError("Установлен параметр AutoInitializeOnStart, но инициализация "
                                "StartInitialization() так же запущена из кода. "
                                "Нужно оставить что-то одно.");
    Engine::Start(this, Initialize());
}

void QuendryKitStartUp::onCreate() {
    if (Instance()) {
        Logger::LogWarning(" Duplicate QuendryKitStartUp instance found, destroying.");
    } else if (QuendryKitConfig::Get().Server.Mode == ServerMode::None) {
        Logger::LogWarning("Backend is set to None, cancelling start up. See QuendryKit/Edit Settings");
    } else {
        // Registers the object only after both checks have passed, so `Instance` doesn't return a
        // start-up that is about to be destroyed.
        KitContext::Current().startUp = this;
        return;
    }
    enabled(false);
    object()->Destroy();
}

void QuendryKitStartUp::onStart() {
    if (options.autoInitializeOnStart) Engine::Start(this, Initialize());
}

// A resume can come before Tenjin has started, or without Tenjin at all; the controller ignores
// the call then.
void QuendryKitStartUp::onResume() { Tenjin::TenjinController::TenjinConnect(); }

// The order matters: `Connect` creates `api` and `install`, which the later steps use, and the
// session opens only for an authorised player.
Engine::Routine QuendryKitStartUp::Initialize() {
    KitContext& kit = KitContext::Current();
    // Created on the first launch and kept in the preferences, so later launches give `api->Init`
    // the same id.
    if (PlayerPrefsStorage::UserUuid.value().empty())
        PlayerPrefsStorage::UserUuid.value(Engine::RandomUuid());
    co_yield Engine::Start(this, Connect());
    // `api` is still null if `Connect` ended before it reached `InitNetwork`; nothing below can
    // work without it.
    if (!api) co_return;
    if (const auto fault = kit.config.CheckConfigValid()) throw std::logic_error(std::string(*fault));

    Events::QuendryKitEvents::Init(api);
    api->Init({PlayerPrefsStorage::UserUuid.value(), kit.config.Server.appId()});
    kit.logMode = kit.config.LogLevel;
    // `DeviceId` can fall back on the advertising id and stores its first answer for good, so the
    // advertising id is read before the install is tracked.
    co_yield Engine::Start(this, ReadAdvertisingId());
    co_yield Engine::Start(install, install->TrackInstallWhenFirstLaunch());
    // Not waited for: AppsFlyer may take three minutes to answer, and authorisation shouldn't be
    // held up by that.
    StartAttributionSdks();

    const auto auth = object()->Add<AuthImpl>(*api, abGroups);
    co_yield Engine::Start(auth, auth->Authorize());
    // Without authorisation the start-up ends here: `isInitialized` stays false and no attribution
    // is sent, though SDKs that have been started keep running.
    if (!auth->authorized()) co_return;
    StartSession();

    co_yield Engine::Start(this, TakeServerLists());
    co_yield Engine::Start(this, SendAttribution());
    Logger::Log("Initialization complete.");
    // Started without waiting, so the delay before monitoring doesn't keep this routine alive.
    if (options.autoStartServiceMonitoring && serviceMonitor.IsReadyToRun())
        Engine::Start(this, DelayedServiceMonitoringAutoStart());
}

// Picks the server address, builds the network on it and then asks the server for the player's
// country.
Engine::Routine QuendryKitStartUp::Connect() {
    const std::string version = SelectApplicationVersion();
    Logger::Log("Using application version {0}", version);

    const ServerConfig& server = QuendryKitConfig::Get().Server;
    std::string serverUrl = server.GetCurrentUrl();
    if (server.selectsDomain()) {
        auto race = Domains::DomainSelectionImpl::FindBestDomain(
            Domains::DomainSetStorage::GetKnownDomainSet(server.environment, server.statServerConfig));
        co_yield Engine::Start(this, race.Execute());
        // An empty result means that the race found no domain, and the configured address stays.
        // The line below records whichever address is used.
        if (!race.Result().empty()) serverUrl = race.Result();
        KitContext::Current().domainSelection.SelectedDomain = serverUrl;
    }
    InitNetwork(serverUrl, version);

    const auto request = api->GetCountry();
    co_yield request;
    const std::string country = request->GetResponse<RestAPI::CountryResponse>().country;
    // An empty answer leaves the country of an earlier launch in place.
    if (!country.empty()) PlayerPrefsStorage::Country.value(country);
}

// Creates the objects that send requests. `api` comes before `InstallTracker` and `Heartbeat`
// because both are built from `*api`.
void QuendryKitStartUp::InitNetwork(std::string serverUrl, std::string applicationVersion) {
    const auto queue = object()->Add<Network::NetSystem>(std::move(serverUrl));
    // Serves both events below. If the server reports an update 10 seconds into the run, the
    // queue's recheck is called at 40 seconds.
    const auto resumeLater = [this](const Network::RecheckRequest& resume) {
        Engine::CallLater(this, {ResumeQueueSeconds}, resume);
    };
    queue->requestHandler.OnServerUpdating.push_back(resumeLater);
    queue->requestHandler.OnConnectionProblem.push_back(resumeLater);

    api = std::make_shared<RestAPI::QuendryRestAPI>(queue, std::move(applicationVersion));
    QuendryKitRestAPI::Instance(api);
    install = object()->Add<InstallTracker>(*api, abGroups, options.waitReferralStringTimeout);
    // Only added here; `StartSession` starts its routine once the player is authorised.
    object()->Add<Heartbeat>(*api, abGroups);
}

// With 1.4 in the options and 1.5 in an overriding configuration, this logs the mismatch and
// returns 1.4. With nothing in the options it returns 1.5, or the REST client's version if the
// configuration doesn't override.
std::string QuendryKitStartUp::SelectApplicationVersion() const {
    const auto& [overridden, configured] = QuendryKitConfig::Get().versionConfig;
    const std::string& own = options.applicationVersion;
    if (own.empty())
        return overridden ? configured : GameCore::Net::Rest::RestClient::Inst().settings().appVersion;
    if (overridden && own != configured)
        Engine::LogError(Engine::Format(
            "Application version is both set in QuendryKitStartUp.ApplicationVersion ({0}) and "
            "QuendryKitConfig ({1}) and versions doesn't match!",
            own,
            configured));
    return own;
}

Engine::Routine QuendryKitStartUp::ReadAdvertisingId() {
    // Indexed by the numeric value of the status, so the names must keep the order of the enum.
    // `at` throws for a value beyond the last name.
    static constexpr std::array statusNames{"Waiting", "DidNotAsk", "Agreed", "Rejected"};
    const KitContext& kit = KitContext::Current();
    // This wait has no time limit: in EXTERNAL mode the install, the SDKs and authorisation all
    // wait until the game supplies a status.
    if (kit.config.Stat.ADIDContestMode == AdvertisingIdContestMode::EXTERNAL) {
        Logger::Log("UseExternalIsAdvertisingIdShared setting is set, waiting until "
                    "QuendryKitStartUp.ExternalAdvertisingIdSharingStatus is provided...");
        while (kit.externalSharingStatus == AdvertisingIdSharingStatus::Waiting) co_yield Engine::NextFrame{};
        const auto status = static_cast<std::size_t>(kit.externalSharingStatus);
        Logger::Log("Using External IsAdvertisingIdShared {0}.", statusNames.at(status));
    }
    Logger::Log("Awaiting advertising ID...");
    AdvertisingIdHelper::StartReadingAdvertisingId();
    Logger::Log("Advertising ID await finished, advertising ID is {0}.", kit.advertisingId);
}

void QuendryKitStartUp::StartAttributionSdks() {
    const QuendryKitConfig& config = QuendryKitConfig::Get();
    // With neither SDK enabled both handles stay empty, and `SendAttribution` skips its waits.
    if (!config.AppsFlyer.EnableAppsflyer && !config.tenjinConfig.EnableTenjin) return;
    appsFlyerStart = Engine::Start(this, InitAppsFlyer());
    tenjinStart = Engine::Start(this, InitTenjin());
}

Engine::Routine QuendryKitStartUp::InitAppsFlyer() {
    const std::string installId = RequireInstallId("AppsFlyer");
    // `Init` starts the SDK during the call, and the routine it returns only waits for the
    // conversion data. That wait also ends normally on an error or a timeout, so the next log line
    // doesn't prove that data arrived.
    co_yield Engine::Start(this, AF::AppsFlyerController::Init(QuendryKitConfig::Get().AppsFlyer, installId));
    Logger::Log("AppsFlyer initialized.");
}

Engine::Routine QuendryKitStartUp::InitTenjin() {
    const KitContext& kit = KitContext::Current();
    const std::string installId = RequireInstallId("Tenjin");
    // With automatic start and install id 42 the customer is "42"; otherwise it is whatever
    // `ExternalUserId` holds now, possibly an empty string.
    const std::string& customerId = options.autoInitializeOnStart ? installId : kit.externalUserId;
    Tenjin::TenjinController::Init(customerId, kit.config.tenjinConfig.SDK_Key());
    // Nothing here waits; the `co_return` makes this a routine, so that `tenjinStart` can be
    // awaited like `appsFlyerStart`.
    co_return Logger::Log("Tenjin initialized.");
}

void QuendryKitStartUp::StartSession() {
    KitContext& kit = KitContext::Current();
    Logger::Log("Authorization complete.");
    if (kit.config.SessionTracking.EnableSessionTracking) {
        install->WatchForLostInstall();
        const auto heartbeat = object()->Get<Heartbeat>();
        // Runs on the heartbeat component beside the start-up, which doesn't wait for it.
        Engine::Start(heartbeat, heartbeat->NotifyPlaySessionInProgress());
    }
    if (kit.config.Purchasing.EnablePurchasing)
        Logger::LogError("Purchasing is enabled but QUENDRYKIT_PURCHASING is not defined.");
    kit.isInitialized = true;
}

// One request serves both domain selection and monitoring. With a fixed server and monitoring
// switched off by the user it is skipped, but the monitor is still initialised from the stored
// configuration.
Engine::Routine QuendryKitStartUp::TakeServerLists() {
    const ServerConfig& server = QuendryKitConfig::Get().Server;
    const bool monitors = QuendryKitConfig::Get().serviceMonitoringConfig.EnableServiceMonitoring;
    if (server.selectsDomain() || (monitors && !serviceMonitor.IsDisabledByUser())) {
        const auto request =
            api->GetAvailableDomains(PlayerPrefsStorage::UserId.value(), server.statServerConfig.AppId);
        co_yield request;
        const Engine::Json& answer = request->GetResponseObject();
        // `Connect` has already chosen the server for this run, so new domain sets can matter only
        // to a later start-up.
        if (server.selectsDomain()) Domains::DomainSetStorage::UpdateDomainSets(server.environment, answer);
        Monitoring::Storage::UpdateConfig(answer);
    }
    if (!monitors) co_return;
    // Comes after the request so that the monitor gets the configuration just stored.
    serviceMonitor.Init(this, Monitoring::Storage::CurrentConfig());
    Logger::Log("ServiceMonitoring initialized.");
}

// Waits for the SDKs one after the other, AppsFlyer first. Tenjin's attribution is therefore
// requested only once the AppsFlyer wait is over, even if Tenjin was ready earlier.
Engine::Routine QuendryKitStartUp::SendAttribution() {
    if (appsFlyerStart) {
        Logger::Log("Awaiting AppsFlyer callback...");
        co_yield appsFlyerStart;
        Logger::Log("AppsFlyer initialization complete.");
    }
    if (tenjinStart) {
        Logger::Log("Awaiting Tenjin callback...");
        co_yield tenjinStart;
        Logger::Log("Tenjin initialization complete.");
        SendTenjinAttributions();
    }
    // Runs with or without the SDKs, and last, so that conversion data has had its chance to
    // arrive.
    co_yield Engine::Start(install, install->InitAndSendAttributionIfNeeded());
}

Engine::Routine QuendryKitStartUp::DelayedServiceMonitoringAutoStart() {
    const float delay = QuendryKitConfig::Get().serviceMonitoringConfig.LaunchDeadlineSec;
    if (delay > 0) {
        Logger::Log("Service Monitoring will automatically start after {0} sec.", delay);
        co_yield GameCore::RealSeconds(delay);
    }
    // Checked again because the monitor's state may have changed during the delay. A delay of zero
    // or less skips the wait and comes straight here.
    if (!serviceMonitor.IsReadyToRun()) co_return;
    Logger::Log("Starting Service Monitoring.");
    serviceMonitor.Run();
}

} // namespace QuendryKit
