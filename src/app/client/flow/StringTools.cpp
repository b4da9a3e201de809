/*
 * Formats durations and numbers for display, and picks the known parameters out of an install
 * referrer. The duration functions share InUnit, which puts a number into a translated text; the
 * others work on their arguments alone.
 */
#include "app/client/flow/StringTools.h"

#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "engine/widgets/localisation/Localisation.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace GameCore::StringTools {
namespace {

std::string InUnit(std::string_view term, int value) {
    // The translation is itself a format string, so each language decides where the number stands.
    return Engine::Format(Engine::Localisation::Translate(term).value(), value);
}

std::string InSeconds(int value) { return InUnit("TimeUnit_seconds", value); }

/// The key of a referrer's parameter, and the text that precedes its value. Empty for other parameters.
std::pair<std::string, std::string> ReferrerKeyOf(std::string_view parameter) {
    // The question mark is part of the test, so this key is found only in a parameter that begins
    // with it. Its value follows the equals sign.
    if (parameter.starts_with("?google_id")) return {"google_id", "="};
    for (const std::string key : {"source", "medium", "content", "term", "campaign"}) {
        const std::string marker = "utm_" + key + "=";
        if (parameter.find(marker) != std::string_view::npos) return {key, marker};
    }
    return {};
}

} // namespace

std::string SecondsToCooldownLocalize(int sec) {
    const int minutes = sec / 60;
    const int hours = minutes / 60;
    // Smaller units are cut off, not rounded: 90061 seconds are 1501 minutes or 25 hours, shown as
    // 1 day and 1 hour.
    if (hours >= 24) return InUnit("TimeUnit_days", hours / 24) + " " + ValueToHourLocalize(hours % 24);
    if (hours >= 1) return ValueToHourLocalize(hours) + " " + ValueToMinLocalize(minutes % 60);
    if (minutes >= 1) return ValueToMinLocalize(minutes) + " " + InSeconds(sec % 60);
    // Negative durations fail the tests above and end here as 0 seconds.
    return InSeconds(std::max(sec, 0));
}

std::string ValueToMinLocalize(int value) { return InUnit("TimeUnit_minutes", value); }

std::string ValueToHourLocalize(int value) { return InUnit("TimeUnit_hour", value); }

std::string AddApostrophe(std::string input) {
    // Working from the right keeps the positions still to come valid: "1234567" becomes "1234'567"
    // and then "1'234'567". Three characters or fewer stay as they are.
    for (std::size_t end = input.size(); end > 3; end -= 3) input.insert(end - 3, 1, '\'');
    return input;
}

float Round(float number, int scale) {
    const float factor = std::pow(10.0f, static_cast<float>(scale));
    const float scaled = number * factor;
    // With a scale of 1, 1.25 is scaled to 12.5 and gives 1.3, while -1.27 is scaled to -12.7 and
    // gives -1.2.
    return (scaled > 0 ? std::round(scaled) : std::trunc(scaled)) / factor;
}

std::string ReplaceBR(std::string value) { return Engine::ReplaceAll(std::move(value), "[br]", "\n"); }

std::map<std::string, std::string> ParseReferrerString(std::string_view url) {
    std::map<std::string, std::string> values;
    for (const auto piece : std::views::split(url, '&')) {
        const std::string_view parameter(piece.begin(), piece.end());
        const auto [key, marker] = ReferrerKeyOf(parameter);
        const auto at = parameter.find(marker);
        // The marker has to occur exactly once. "?google_id=a=b" is skipped because its first and
        // last equals signs differ.
        if (key.empty() || at == std::string_view::npos || at != parameter.rfind(marker)) continue;
        // `emplace` leaves an existing key alone, which is what makes the first value count.
        values.emplace(key, parameter.substr(at + marker.size()));
    }
    return values;
}

} // namespace GameCore::StringTools
