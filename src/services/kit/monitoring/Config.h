/*
 * Holds the settings of the service monitoring, with defaults for all but the list of services.
 * The Fields functions pair the members with their JSON keys.
 */
#pragma once

#include <string>
#include <vector>

namespace QuendryKit::Infrastructure::ServiceMonitoring {

// ToText uses these values as indexes, so a new type needs its name at the same position in that
// array.
enum class AddressType { HostName, Endpoint, Ip, IpPort };

struct AddressData {
    std::string Address;
    AddressType addressType = AddressType::HostName;

    bool operator==(const AddressData&) const = default;
};

std::string ToText(const AddressData& service);

/// What is monitored, and how often. All times are real time.
struct Config {
    std::vector<AddressData> Services{};
    bool IsEnabledByServer = true;
    int CheckIntervalSec = 600;
    int PauseBetweenServicesSec = 1;
    int MaxTimePerServiceSec = 5;
    int MaxServicesInOneCheck = 5;

    // Compares the services in order, so the same ones in another order make a different config.
    bool operator==(const Config&) const = default;
};

void Fields(AddressData& service, auto field) {
    field("Address", service.Address);
    // The key starts with a capital letter, unlike the member.
    field("AddressType", service.addressType);
}

void Fields(Config& config, auto field) {
    field("Services", config.Services);
    field("IsEnabledByServer", config.IsEnabledByServer);
    field("CheckIntervalSec", config.CheckIntervalSec);
    field("PauseBetweenServicesSec", config.PauseBetweenServicesSec);
    field("MaxTimePerServiceSec", config.MaxTimePerServiceSec);
    field("MaxServicesInOneCheck", config.MaxServicesInOneCheck);
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
