#include "engine/net/DesktopDevice.h"

#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/core/RandomHex.h"

#include <cstdlib>
#include <string_view>
#include <sys/utsname.h>
#include <unistd.h>

namespace Engine {
namespace {

constexpr std::string_view DeviceIdKey = "device-id";

} // namespace

std::string DesktopDevice::uniqueId() const {
    Preferences& preferences = Preferences::Current();
    if (!preferences.GetText(DeviceIdKey)) {
        preferences.SetText(DeviceIdKey, RandomHexDigits(32));
        preferences.Save();
    }
    return preferences.GetText(DeviceIdKey).value();
}

std::string DesktopDevice::systemLanguage() const {
    const char* const locale = std::getenv("LANG");
    return locale && std::string_view(locale).starts_with("ru") ? "Russian" : "English";
}

Hardware DesktopDevice::hardware() const {
    utsname system{};
    uname(&system);
    return {
        .memoryMegabytes = static_cast<int>(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE) >> 20),
        .processorCount = static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)),
        .osRelease = system.release,
        .manufacturer = system.sysname,
        .model = system.machine,
    };
}

void DesktopDevice::OpenLink(const std::string& url) {
    // The query may hold a token.
    LogInfo("A phone would open " + url.substr(0, url.find('?')));
}

} // namespace Engine
