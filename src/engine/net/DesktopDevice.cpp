/*
 * Answers questions about the phone with what this computer offers: an id from a file, a language
 * from the environment, and hardware figures from the operating system. The object holds no state,
 * so each call reads its source again.
 */
#include "engine/net/DesktopDevice.h"

#include "engine/core/Files.h"
#include "engine/core/Languages.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/core/RandomHex.h"
#include "engine/core/text/Strings.h"

#include <algorithm>
#include <cstdlib>
#include <string_view>
#include <sys/utsname.h>
#include <unistd.h>

namespace Engine {
namespace {

constexpr std::string_view DeviceIdName = "device-id";
constexpr std::size_t DeviceIdLength = 32;

// Upper-case digits, or a text that is empty or cut short, make uniqueId go on to find or create
// another id.
bool IsDeviceId(std::string_view text) {
    return text.size() == DeviceIdLength && text.find_first_not_of("0123456789abcdef") == text.npos;
}

} // namespace

std::string DesktopDevice::uniqueId() const {
    // Not in the preferences: whoever loses those signs in with this id, and finds the account again.
    const auto file = Files::persistentFolder() / DeviceIdName;
    const std::string stored(Trim(Files::Read(file).value_or("")));
    if (IsDeviceId(stored)) return stored;

    // Earlier versions did keep it there.
    const auto earlier = Preferences::Current().GetText(DeviceIdName);
    // Whichever id is chosen is written to the file before it is returned, so that the next call
    // can find it there.
    const std::string id = earlier ? *earlier : RandomHexDigits(DeviceIdLength);
    Files::Replace(file, id);
    return id;
}

std::string DesktopDevice::systemLanguage() const {
    std::string_view locales; // LANGUAGE may list several
    for (const char* const variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) {
        // The order of the names is their precedence. An empty value leaves the list empty, so the
        // next variable still gets its turn.
        if (const char* const value = std::getenv(variable); value && locales.empty()) locales = value;
    }
    for (const std::string& locale : Split(locales, ":")) {
        // Cuts off country, encoding and variant: "de_AT.UTF-8" becomes "de". For "de_AT:en", "de"
        // is looked up first and "en" only if that is unknown.
        const std::string code = locale.substr(0, locale.find_first_of("_.@"));
        const auto language = std::ranges::find(Languages, code, &Language::code);
        if (language != Languages.end()) return std::string(language->name);
    }
    return std::string(Languages.front().name);
}

Hardware DesktopDevice::hardware() const {
    utsname system{};
    uname(&system);
    // The product is in bytes, and the shift by 20 makes it megabytes: 2,097,152 pages of 4096
    // bytes give 8192.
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
