/*
 * Loads the kit's settings from a JSON resource and answers questions about them. Load parses the
 * text and lets JsonRecords::Read walk the Fields functions, which tie JSON names to members, down
 * through the nested sections. The server's queries then combine its mode and environment to pick
 * a URL, an app id or domain selection. KitContext owns the configuration in use, and Get returns
 * it from there.
 */
#include "services/kit/QuendryKitConfig.h"

#include "engine/core/Log.h"
#include "engine/core/Resources.h"
#include "services/common/JsonRecords.h"
#include "services/kit/KitContext.h"

#include <stdexcept>

namespace QuendryKit {
namespace {

// Takes the URLs in the order local, develop, production. All three are strings, so the compiler
// wouldn't notice a swap by a caller.
std::string UrlOf(Environment environment, std::string local, std::string develop, std::string production) {
    switch (environment) {
    case Environment::Local:
        return local;
    case Environment::Develop:
        return develop;
    case Environment::Production:
        return production;
    }
    // Reached by a number that names no environment, which can come from the JSON, where enums are
    // plain numbers. The caller gets an empty URL, as if none were set.
    Engine::LogWarning("Unexpected server mode: " + ToText(environment));
    return {};
}

} // namespace

// JsonRecords finds these functions by the argument's namespace. A section without one wouldn't
// count as a record, and Read would try to convert it as a plain value. The quoted names are the
// file's keys: changing one makes existing files fall back to the member's default without an
// error, while renaming only the member is harmless.
void Fields(AppsFlyerConfig& section, auto field) {
    field("EnableAppsflyer", section.EnableAppsflyer);
    field("AppId", section.AppId);
    field("AppKey", section.AppKey);
    field("Host", section.Host);
    field("Debug", section.Debug);
}

void Fields(TenjinConfig& section, auto field) {
    field("EnableTenjin", section.EnableTenjin);
    field("Android_SDKKey", section.Android_SDKKey);
}

void Fields(PurchasingConfig& section, auto field) { field("EnablePurchasing", section.EnablePurchasing); }

void Fields(DomainSetConfigEntry& entry, auto field) {
    field("CountryCode", entry.CountryCode);
    field("Domain", entry.Domain);
}

// The two domain sets are lists. One given in the file replaces the default list instead of adding
// to it.
void Fields(StatServerConfig& section, auto field) {
    field("AppId", section.AppId);
    field("LocalStatServerUrl", section.LocalStatServerUrl);
    field("DevelopStatServerUrl", section.DevelopStatServerUrl);
    field("ProductionStatServerUrl", section.ProductionStatServerUrl);
    field("UseDomainSelection", section.UseDomainSelection);
    field("DevelopDefaultDomainSet", section.DevelopDefaultDomainSet);
    field("ProductionDefaultDomainSet", section.ProductionDefaultDomainSet);
}

void Fields(DedicatedServerConfig& section, auto field) {
    field("ProductionUrl", section.ProductionUrl);
    field("DevelopUrl", section.DevelopUrl);
    field("LocalInstanceUrl", section.LocalInstanceUrl);
}

// Some keys differ from their members: the environment is read from "EnvironmentId". As enums are
// numbers, a "Mode" of 1 is StatServer and an "EnvironmentId" of 2 is Production, so reordering
// the enumerators would change what existing files mean.
void Fields(ServerConfig& section, auto field) {
    field("Mode", section.Mode);
    field("StatServerConfig", section.statServerConfig);
    field("DedicatedServerConfig", section.dedicatedServerConfig);
    field("EnvironmentId", section.environment);
}

void Fields(StatConfig& section, auto field) {
    field("EnableChildMode", section.EnableChildMode);
    field("UseExternalUserId", section.UseExternalUserId);
    field("ADIDContestMode", section.ADIDContestMode);
    field("UsePlatformOverride", section.UsePlatformOverride);
    field("PlatformOverride", section.PlatformOverride);
}

void Fields(SessionTrackingConfig& section, auto field) {
    field("EnableSessionTracking", section.EnableSessionTracking);
    field("RequestPeriodSec", section.RequestPeriodSec);
    field("RequestPeriodSecInitial", section.RequestPeriodSecInitial);
    field("RequestPeriodSecStep", section.RequestPeriodSecStep);
}

void Fields(VersionConfig& section, auto field) {
    field("OverrideApplicationVersion", section.OverrideApplicationVersion);
    field("ApplicationVersion", section.ApplicationVersion);
}

void Fields(EconomicEventsConfig& section, auto field) {
    field("BalanceEventRequestCooldownMinutes", section.BalanceEventRequestCooldownMinutes);
}

void Fields(ServiceMonitoringConfig& section, auto field) {
    field("EnableServiceMonitoring", section.EnableServiceMonitoring);
    field("LaunchDeadlineSec", section.LaunchDeadlineSec);
    field("BuiltIn", section.BuiltIn);
    field("EchoMagic", section.EchoMagic);
}

// The root record. Each section is read by its own Fields, so a new section needs a line here as
// well as a function of its own.
void Fields(QuendryKitConfig& config, auto field) {
    field("ProductName", config.ProductName);
    field("LogLevel", config.LogLevel);
    field("AppsFlyer", config.AppsFlyer);
    field("TenjinConfig", config.tenjinConfig);
    field("Purchasing", config.Purchasing);
    field("Server", config.Server);
    field("Stat", config.Stat);
    field("SessionTracking", config.SessionTracking);
    field("VersionConfig", config.versionConfig);
    field("EconomicEventsConfig", config.economicEventsConfig);
    field("ServiceMonitoringConfig", config.serviceMonitoringConfig);
}

// An unnamed value such as 7 becomes "7", which keeps the warning in UrlOf readable.
std::string ToText(Environment environment) {
    switch (environment) {
    case Environment::Local:
        return "Local";
    case Environment::Develop:
        return "Develop";
    case Environment::Production:
        return "Production";
    }
    return std::to_string(static_cast<int>(environment));
}

std::string StatServerConfig::GetCurrentUrl(Environment environment) const {
    return UrlOf(environment, LocalStatServerUrl, DevelopStatServerUrl, ProductionStatServerUrl);
}

// The members are declared with production first, but UrlOf expects the local URL first.
std::string DedicatedServerConfig::GetCurrentUrl(Environment environment) const {
    return UrlOf(environment, LocalInstanceUrl, DevelopUrl, ProductionUrl);
}

// A mode of None gives an empty URL. An unknown environment also ends in an empty one, with a
// warning, whereas an unknown mode throws.
std::string ServerConfig::GetCurrentUrl() const {
    switch (Mode) {
    case ServerMode::None:
        return {};
    case ServerMode::StatServer:
        return statServerConfig.GetCurrentUrl(environment);
    case ServerMode::DedicatedServer:
        return dedicatedServerConfig.GetCurrentUrl(environment);
    }
    throw std::logic_error("Unexpected server mode " + std::to_string(static_cast<int>(Mode)));
}

// Needs all three conditions. UseDomainSelection is true by default, so the mode and the
// environment are what rule it out in a file that doesn't mention it: a local statistics server
// keeps its configured URL.
bool ServerConfig::selectsDomain() const {
    const bool isRemote = environment == Environment::Develop || environment == Environment::Production;
    return Mode == ServerMode::StatServer && statServerConfig.UseDomainSelection && isRemote;
}

// An id that was never set comes out as "-1", not as empty; CheckConfigValid reports that case.
std::string ServerConfig::appId() const {
    return Mode == ServerMode::StatServer ? std::to_string(statServerConfig.AppId) : "";
}

// Malformed settings aren't caught here, so the exceptions of Read reach the caller. Nor is
// CheckConfigValid called: a loaded configuration can still lack an id or a key.
QuendryKitConfig QuendryKitConfig::Load() {
    constexpr std::string_view path = "QuendryKit/QuendryKitConfig";
    const auto text = Engine::Resources::LoadText(path);
    if (!text)
        throw std::logic_error("QuendryKitConfig not found in Resources/QuendryKit/. Use "
                               "\"Menu/QuendryKit/Create config file/\" menu item to create config file.");
    // Starts from the defaults, and Read overwrites what the file gives. From
    // {"Server":{"Mode":1}} come the mode StatServer, the environment Develop and the AppId -1,
    // for which CheckConfigValid returns the App ID message.
    QuendryKitConfig config;
    GameCore::JsonRecords::Read(Engine::ParseJson(*text, path), config);
    return config;
}

// The reference points into the current context and must not be kept beyond its life.
const QuendryKitConfig& QuendryKitConfig::Get() { return KitContext::Current().config; }

// Looks at a section only if it is in use, so a default configuration, with the mode None and both
// SDKs off, has no fault. The messages are literals, so the returned view stays valid after the
// configuration is gone.
std::optional<std::string_view> QuendryKitConfig::CheckConfigValid() const {
    if (Server.Mode == ServerMode::StatServer && Server.statServerConfig.AppId == -1)
        return "App ID is not provided in Stat Server config";
    if (AppsFlyer.EnableAppsflyer && AppsFlyer.AppKey.empty())
        return "App Key is not provided in AppsFlyer config";
    if (tenjinConfig.EnableTenjin && tenjinConfig.Android_SDKKey.empty())
        return "SDK Key is not provided in Tenjin config";
    return std::nullopt;
}

} // namespace QuendryKit
