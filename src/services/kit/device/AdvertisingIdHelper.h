#pragma once

#include <string>

/// The ids by which the kit's backend knows the device.
namespace QuendryKit::AdvertisingIdHelper {

/// Reads the advertising id into the `KitContext`; in child mode it is empty.
void StartReadingAdvertisingId();

/// Returns the platform's id, else the advertising id, else a random one; in child mode always a random one.
/// The first call stores it permanently.
std::string DeviceId();

} // namespace QuendryKit::AdvertisingIdHelper
