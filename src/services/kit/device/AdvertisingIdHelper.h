#pragma once

#include <string>

/// The ids by which the kit's backend knows the device.
namespace QuendryKit::AdvertisingIdHelper {

/// Reads the advertising id into the `KitContext`; in child mode it is empty.
void StartReadingAdvertisingId();

/// The platform's id, else the advertising id, else a random one, as always in child mode. Its first use
/// stores it for good.
std::string DeviceId();

/// A random UUID of version 4.
std::string NewUuid();

} // namespace QuendryKit::AdvertisingIdHelper
