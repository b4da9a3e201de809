#include "services/kit/monitoring/Config.h"

#include <array>

namespace QuendryKit::Infrastructure::ServiceMonitoring {

std::string ToText(const AddressData& service) {
    // The enum value is the index, so Endpoint gives "shop (Endpoint)"; at() throws for a value
    // outside the list.
    constexpr std::array names{"HostName", "Endpoint", "Ip", "IpPort"};
    return service.Address + " (" + names.at(static_cast<std::size_t>(service.addressType)) + ")";
}

} // namespace QuendryKit::Infrastructure::ServiceMonitoring
