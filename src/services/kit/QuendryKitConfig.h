#pragma once

#include "services/kit/monitoring/Config.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace QuendryKit {

enum class LoggerMode { ErrorOnly, Verbose };
enum class ServerMode { None, StatServer, DedicatedServer };
enum class Environment { Local, Develop, Production };
/// Who supplies the player's consent to the use of the advertising id.
enum class AdvertisingIdContestMode { NONE, QUENDRY_KIT, EXTERNAL };

/// The number of one that has no name.
std::string ToText(Environment environment);

struct AppsFlyerConfig {
    bool EnableAppsflyer = false;
    std::string AppId;
    std::string AppKey;
    std::string Host; ///< empty leaves the SDK its own
    bool Debug = false;
};

struct TenjinConfig {
    bool EnableTenjin = false;
    std::string Android_SDKKey;

    /// That of this platform.
    const std::string& SDK_Key() const { return Android_SDKKey; }
};

struct PurchasingConfig {
    bool EnablePurchasing = false;
};

struct DomainSetConfigEntry {
    std::string CountryCode;
    std::string Domain;
};

struct StatServerConfig {
    int AppId = -1;
    std::string LocalStatServerUrl;
    std::string DevelopStatServerUrl;
    std::string ProductionStatServerUrl;
    bool UseDomainSelection = true;
    std::vector<DomainSetConfigEntry> DevelopDefaultDomainSet;
    std::vector<DomainSetConfigEntry> ProductionDefaultDomainSet;

    std::string GetCurrentUrl(Environment environment) const;
};

struct DedicatedServerConfig {
    std::string ProductionUrl;
    std::string DevelopUrl;
    std::string LocalInstanceUrl;

    std::string GetCurrentUrl(Environment environment) const;
};

struct ServerConfig {
    ServerMode Mode = ServerMode::None;
    StatServerConfig statServerConfig;
    DedicatedServerConfig dedicatedServerConfig;
    Environment environment = Environment::Develop;

    /// Empty when there is none.
    std::string GetCurrentUrl() const;
    std::string_view TargetEnvironment() const {
        return environment == Environment::Production ? "prod" : "test";
    }
    bool selectsDomain() const;
    /// Empty unless it is the statistics server.
    std::string appId() const;
};

struct StatConfig {
    bool EnableChildMode = false; ///< no advertising id, a random device id, no social accounts
    bool UseExternalUserId = false;
    AdvertisingIdContestMode ADIDContestMode = AdvertisingIdContestMode::NONE;
    bool UsePlatformOverride = false;
    std::string PlatformOverride;
};

struct SessionTrackingConfig {
    bool EnableSessionTracking = true;
    float RequestPeriodSec = 60; ///< the longest
    float RequestPeriodSecInitial = 10;
    float RequestPeriodSecStep = 10;
};

struct VersionConfig {
    bool OverrideApplicationVersion = false;
    std::string ApplicationVersion = "-2";
};

struct EconomicEventsConfig {
    float BalanceEventRequestCooldownMinutes = 30;
};

struct ServiceMonitoringConfig {
    bool EnableServiceMonitoring = true;
    float LaunchDeadlineSec = 300;
    /// Applies until the backend has sent its own.
    Infrastructure::ServiceMonitoring::Config BuiltIn;
    /// The 16 bytes that the deployment's echo servers expect.
    std::string EchoMagic = "0123456789abcdef";
};

struct QuendryKitConfig {
    /// Reads the resource "QuendryKit/QuendryKitConfig", and throws if there is none.
    static QuendryKitConfig Load();
    /// That of the `KitContext` in force.
    static const QuendryKitConfig& Get();

    /// Returns the first fault.
    std::optional<std::string_view> CheckConfigValid() const;

    std::string ProductName;
    LoggerMode LogLevel = LoggerMode::ErrorOnly;
    AppsFlyerConfig AppsFlyer;
    TenjinConfig tenjinConfig;
    PurchasingConfig Purchasing;
    ServerConfig Server;
    StatConfig Stat;
    SessionTrackingConfig SessionTracking;
    VersionConfig versionConfig;
    EconomicEventsConfig economicEventsConfig;
    ServiceMonitoringConfig serviceMonitoringConfig;
};

} // namespace QuendryKit
