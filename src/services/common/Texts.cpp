/*
 * Converts between texts and values: dates, digests, URL parameters and referrers.
 * CookDateTimeString and ParseDateTime are inverses for four-digit years, and ParseReferrerString
 * relies on ReferrerKeyOf to recognise each parameter.
 */
#include "services/common/Texts.h"

#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "tools/MD5Util.h"

#include <cctype>
#include <ctime>
#include <ranges>
#include <utility>

namespace GameCore::Texts {
namespace {

/// The key of a referrer's parameter, and the text that precedes its value. Empty for other parameters.
std::pair<std::string, std::string> ReferrerKeyOf(std::string_view parameter) {
    // Matches only with the leading "?", that is, as the first parameter of a query.
    if (parameter.starts_with("?google_id")) return {"google_id", "="};
    for (const std::string key : {"source", "medium", "content", "term", "campaign"}) {
        const std::string marker = "utm_" + key + "=";
        // The marker may stand anywhere in the parameter, so "?utm_source=x" is recognised as
        // well.
        if (parameter.find(marker) != std::string_view::npos) return {key, marker};
    }
    return {};
}

} // namespace

std::string CookDateTimeString(Engine::LocalTime time) {
    // Rounds towards the past, so the clock part isn't negative even before 1970: one second
    // before the epoch is 23:59:59 on 1969-12-31.
    const auto midnight = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(midnight);
    const std::chrono::hh_mm_ss clock(time - midnight);
    return Engine::Format(
        "{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}",
        static_cast<int>(date.year()),
        static_cast<unsigned>(date.month()),
        static_cast<unsigned>(date.day()),
        clock.hours().count(),
        clock.minutes().count(),
        clock.seconds().count());
}

std::optional<Engine::LocalTime> ParseDateTime(const std::string& text) {
    std::tm parts{};
    const char* const end = strptime(text.c_str(), "%Y-%m-%d %H:%M:%S", &parts);
    // A null end means a mismatch, and a character left at the end means trailing text.
    if (!end || *end) return std::nullopt;
    // Reads the parts as UTC, so the device's time zone doesn't shift them.
    return Engine::LocalTime(std::chrono::seconds(timegm(&parts)));
}

std::string CalculateMD5Hash(std::string_view input) {
    std::string ascii;
    for (const char byte : input) {
        // Bytes that continue a character are skipped, so "é", two bytes in UTF-8, adds a single
        // "?".
        if (Engine::StartsCharacter(byte)) ascii += static_cast<unsigned char>(byte) < 0x80 ? byte : '?';
    }
    std::string digest = Tools::MD5Util::GetMD5(ascii);
    for (char& digit : digest) digit = static_cast<char>(std::toupper(digit));
    return digest;
}

// The first parameter follows "?", later ones "&": "u" becomes "u?a=1", then "u?a=1&b=2".
std::string AddGetParam(const std::string& url, std::string_view name, std::string_view value) {
    return Engine::Format(url.find('?') == url.npos ? "{0}?{1}={2}" : "{0}&{1}={2}", url, name, value);
}

std::map<std::string, std::string> ParseReferrerString(std::string_view url) {
    std::map<std::string, std::string> values;
    for (const auto piece : std::views::split(url, '&')) {
        const std::string_view parameter(piece.begin(), piece.end());
        const auto [key, marker] = ReferrerKeyOf(parameter);
        const auto at = parameter.find(marker);
        // Skips unknown parameters, those without their marker, and those that contain it twice,
        // such as "?google_id=a=b".
        if (key.empty() || at == std::string_view::npos || at != parameter.rfind(marker)) continue;
        values[key] = parameter.substr(at + marker.size());
    }
    return values;
}

} // namespace GameCore::Texts
