#include "services/kit/monitoring/Storage.h"

#include "engine/core/Contains.h"
#include "services/common/JsonRecords.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/kit/QuendryKitConfig.h"

namespace QuendryKit::Infrastructure::ServiceMonitoring::Storage {
namespace {

using Engine::IntegerOf;
using Engine::Json;
using Engine::Member;

constexpr PlayerPrefsStorage::StoredText StoredConfig{"ServiceCheckerConfig"};

std::vector<AddressData> ReadServices(const Json& apps) {
    std::vector<AddressData> services;
    const auto addNew = [&](const Json& addresses, AddressType type) {
        for (const Json& listed : addresses) {
            const std::string address = Engine::TextOf(listed).value_or("");
            if (!Engine::Contains(services, address, &AddressData::Address))
                services.push_back({address, type});
        }
    };
    for (const Json& app : apps) {
        addNew(Member(app, "domains"), AddressType::HostName);
        addNew(Member(app, "endpoints"), AddressType::Endpoint);
        addNew(Member(app, "ips"), AddressType::Ip);
        addNew(Member(app, "ports"), AddressType::IpPort);
    }
    return services;
}

} // namespace

Config CurrentConfig() {
    const Config& builtIn = QuendryKitConfig::Get().serviceMonitoringConfig.BuiltIn;
    Config config = GameCore::JsonRecords::Decode<Config>(StoredConfig.value()).value_or(builtIn);
    if (config.CheckIntervalSec < 1) config.CheckIntervalSec = Config().CheckIntervalSec;
    return config;
}

void SaveConfig(Config config) { StoredConfig.value(GameCore::JsonRecords::Encode(std::move(config))); }

void UpdateConfig(const Json& answer) {
    const Json& sent = Member(answer, "config");
    if (!sent.is_object()) return;
    SaveConfig({
        .Services = ReadServices(Member(sent, "apps")),
        .IsEnabledByServer = Member(sent, "enabled") == true,
        .CheckIntervalSec = IntegerOf(Member(sent, "period")),
        .PauseBetweenServicesSec = IntegerOf(Member(sent, "queryCooldown")),
        .MaxTimePerServiceSec = IntegerOf(Member(sent, "queryTimeout")),
        .MaxServicesInOneCheck = IntegerOf(Member(sent, "queryLimit")),
    });
    Logger::Log("ServiceMonitoring config updated: {0}", GameCore::JsonRecords::Compact(sent));
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring::Storage
