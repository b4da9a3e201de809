/*
 * Reads the advertising id into the `KitContext` and derives from it, or from the platform's id, a
 * device id that is stored once and then reused.
 */
#include "services/kit/device/AdvertisingIdHelper.h"

#include "engine/core/RandomHex.h"
#include "engine/net/Device.h"
#include "services/kit/KitContext.h"
#include "services/kit/Logger.h"
#include "services/kit/PlayerPrefsStorage.h"
#include "services/sdk/IInstallInfo.h"

namespace QuendryKit::AdvertisingIdHelper {
namespace {

// An empty result tells `DeviceId` to make up an id. That happens in child mode, or when the
// platform has no id and the advertising id is empty or not read yet.
std::string KnownDeviceId() {
    const KitContext& kit = KitContext::Current();
    if (kit.config.Stat.EnableChildMode) return {};
    const std::string platformId = Engine::Device::Current().uniqueId();
    return platformId.empty() ? kit.advertisingId.value_or("") : platformId;
}

} // namespace

void StartReadingAdvertisingId() {
    KitContext& kit = KitContext::Current();
    // Child mode doesn't ask the SDK at all.
    kit.advertisingId = kit.config.Stat.EnableChildMode ? "" : Sdk::IInstallInfo::Current().AdvertisingId();
}

void AdvertisingIdentifierCallback(
    const std::string& advertisingId, bool isTrackingAllowed, const std::string& error) {
    // An id that comes with an error or without permission is dropped, and an empty one is stored
    // instead.
    const bool isUsable = isTrackingAllowed && error.empty();
    KitContext::Current().advertisingId = isUsable ? advertisingId : "";
    if (!isUsable)
        Logger::LogWarning(
            "Failed to get AdvertisingId -- {0} (tracking allowed by user: {1})", error, isTrackingAllowed);
}

AdvertisingIdSharingStatus ADIDSharingStatus() {
    const KitContext& kit = KitContext::Current();
    const bool isExternal = kit.config.Stat.ADIDContestMode == AdvertisingIdContestMode::EXTERNAL;
    return isExternal ? kit.externalSharingStatus : AdvertisingIdSharingStatus::DidNotAsk;
}

std::string DeviceId() {
    // The first answer is final: if a random id was stored, an advertising id read later doesn't
    // replace it.
    if (PlayerPrefsStorage::DeviceId.value().empty()) {
        const std::string known = KnownDeviceId();
        PlayerPrefsStorage::DeviceId.value(known.empty() ? Engine::RandomHexDigits(40) : known);
    }
    return PlayerPrefsStorage::DeviceId.value();
}

} // namespace QuendryKit::AdvertisingIdHelper
