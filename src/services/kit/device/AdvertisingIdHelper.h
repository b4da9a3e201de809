#pragma once

#include <string>

namespace QuendryKit {
enum class AdvertisingIdSharingStatus;
}

/// The ids by which the kit's backend knows the device.
namespace QuendryKit::AdvertisingIdHelper {

/// Reads the advertising id into the `KitContext`; in child mode it is empty.
void StartReadingAdvertisingId();
/// Takes the answer of a platform that doesn't return the advertising id at once.
void AdvertisingIdentifierCallback(
    const std::string& advertisingId, bool isTrackingAllowed, const std::string& error);
/// `DidNotAsk` unless the game supplies the player's consent.
AdvertisingIdSharingStatus ADIDSharingStatus();

/// Returns the platform's id, else the advertising id, else a random one; in child mode always a random one.
/// The first call stores it permanently.
std::string DeviceId();

} // namespace QuendryKit::AdvertisingIdHelper
