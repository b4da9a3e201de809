#include "services/kit/device/AdvertisingIdHelper.h"

#include "engine/core/Random.h"
#include "engine/net/Device.h"
#include "services/kit/KitContext.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/sdk/IInstallInfo.h"

#include <vector>

namespace QuendryKit::AdvertisingIdHelper {
namespace {

/// Unguessable, since a device id logs its player in.
std::string RandomHexDigits(std::size_t count) {
    std::vector<std::byte> bytes(count);
    Engine::FillWithSecureRandom(bytes);
    std::string digits;
    for (const std::byte random : bytes) digits += "0123456789abcdef"[std::to_integer<int>(random) % 16];
    return digits;
}

std::string KnownDeviceId() {
    const KitContext& kit = KitContext::Current();
    if (kit.config.Stat.EnableChildMode) return {};
    const std::string platformId = Engine::Device::Current().uniqueId();
    return platformId.empty() ? kit.advertisingId.value_or("") : platformId;
}

} // namespace

void StartReadingAdvertisingId() {
    KitContext& kit = KitContext::Current();
    kit.advertisingId = kit.config.Stat.EnableChildMode ? "" : Sdk::IInstallInfo::Current().AdvertisingId();
}

std::string DeviceId() {
    if (PlayerPrefsStorage::DeviceId.value().empty()) {
        const std::string known = KnownDeviceId();
        PlayerPrefsStorage::DeviceId.value(known.empty() ? RandomHexDigits(40) : known);
    }
    return PlayerPrefsStorage::DeviceId.value();
}

std::string NewUuid() {
    std::string uuid = RandomHexDigits(36);
    for (const int hyphen : {8, 13, 18, 23}) uuid[hyphen] = '-';
    uuid[14] = '4';
    uuid[19] = "89ab"[std::stoi(uuid.substr(19, 1), nullptr, 16) % 4];
    return uuid;
}

} // namespace QuendryKit::AdvertisingIdHelper
