/*
 * Formats durations, amounts, numerals and colours as text. The functions keep no state, but those
 * that translate a term depend on the current language, while others have their Russian units
 * written into the code. Durations and large amounts are cut down to their leading units, so the
 * results are for display and can't be turned back into the exact value.
 */
#include "app/common/text/StringTools.h"

#include "engine/core/math/Numbers.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "engine/net/Device.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/localisation/Localisation.h"
#include "tools/TextUtils.h"

#include <algorithm>
#include <cmath>

namespace GameCore::StringTools {
namespace {

std::string InUnit(std::string_view term, int value) {
    return Engine::Format(Engine::Localisation::Translate(term).value(), value);
}

std::string InSeconds(int value) { return InUnit("TimeUnit_seconds", value); }

} // namespace

// For 90061 seconds there are 1501 minutes and 25 hours, which gives 1 day and 1 hour; the odd
// minute and second are dropped. A negative time passes the three checks and ends as 0 seconds.
std::string SecondsToCooldownLocalize(int sec) {
    const int minutes = sec / 60;
    const int hours = minutes / 60;
    if (hours >= 24) return InUnit("TimeUnit_days", hours / 24) + " " + ValueToHourLocalize(hours % 24);
    if (hours >= 1) return ValueToHourLocalize(hours) + " " + ValueToMinLocalize(minutes % 60);
    if (minutes >= 1) return ValueToMinLocalize(minutes) + " " + InSeconds(sec % 60);
    return InSeconds(std::max(sec, 0));
}

std::string ValueToMinLocalize(int value) { return InUnit("TimeUnit_minutes", value); }

std::string ValueToHourLocalize(int value) { return InUnit("TimeUnit_hour", value); }

std::string SecondsToCooldown(int value) {
    if (value < 60) return Engine::Format("{0}сек", std::max(value, 0));
    const int minutes = value / 60;
    if (minutes < 60) return Engine::Format("{0}м", minutes);
    // Hours don't roll over into days, so 90000 seconds stay 25 hours.
    return Engine::Format("{0}ч {1}м", minutes / 60, minutes % 60);
}

std::string SecondsToCooldownExpanded(int value) {
    if (value < 1) return " ";
    return Engine::Format("{0:00}:{1:00}:{2:00}", value / 3600, value / 60 % 60, value % 60);
}

// Days are rounded down but the smaller units up: 47 hours give 1 day, 5400 seconds give 2 hours.
// The unit is chosen before the rounding, which is why 3599 seconds become 60 minutes rather than
// 1 hour.
std::string SecondsToLongCooldown(double value) {
    const double hours = value / 3600;
    if (hours >= 24) return Engine::Format("{0}д", std::floor(hours / 24));
    if (hours >= 1) return Engine::Format("{0}ч", std::ceil(hours));
    return Engine::Format("{0}м", std::ceil(value / 60));
}

std::string AddApostrophe(std::string input) {
    // Works from the right, so an insertion doesn't move the places still to come. For "1234567"
    // the marks go in at 4 and then at 1; at three characters or fewer it stops, so none is put in
    // front.
    for (std::size_t end = input.size(); end > 3; end -= 3) input.insert(end - 3, 1, '\'');
    return input;
}

std::string CookNumString(int value) {
    if (value < 10'000) return Engine::ToText(value);
    // 10'000 to 9'999'999 are written in thousands, larger values in millions. Negative values
    // were already returned in full above.
    const bool inThousands = value < 10'000'000;
    return Engine::Format(
        "{0:#.00} {1}",
        value / (inThousands ? 1e3 : 1e6),
        Engine::Localisation::Translate(inThousands ? "numeral_thousand" : "numeral_million").value());
}

std::string CookNumStringShort(int value) {
    if (value < 10'000) return Engine::ToText(value);
    // The integer division drops the rest, so 12'999 gives 12 thousand and 999'999 gives 999
    // thousand, not a million.
    const int thousands = value / 1000;
    if (thousands < 1000) return Engine::Format("{0}К", thousands);
    return Engine::Format("{0:#.0}М", thousands / 1e3);
}

float Round(float number, int scale) {
    const float factor = std::pow(10.0f, static_cast<float>(scale));
    const float scaled = number * factor;
    // With one decimal, 1.25 is scaled to 12.5 and becomes 1.3, while -1.25 becomes -1.2.
    return (scaled > 0 ? std::round(scaled) : std::trunc(scaled)) / factor;
}

std::string TwoCharInt(int val) { return (val > 9 ? "" : "0") + Engine::ToText(val); }

std::string GetProperNumeralString(
    int count, std::string_view item_1, std::string_view item_2_4, std::string_view item_5_20) {
    int n = count % 100;
    // Leaves 11 to 19 whole, so they take the last form: 111 gives 11 and `item_5_20`, but 121
    // gives 21, then 1 and `item_1`.
    if (n >= 20) n %= 10;
    if (n == 1) return std::string(item_1);
    return std::string(n == 0 || n > 4 ? item_5_20 : item_2_4);
}

std::string
GetNumericSentense(int num, std::string_view str_1, std::string_view str_2, std::string_view str_5) {
    return Tools::TextUtils::GetNumericValue(num, str_1, str_2, str_5);
}

std::string GetNumericVerb(int value, std::span<const std::string> verb) {
    if (verb.size() < 3) return {};
    const int n = value % 20;
    if (n == 1) return verb[0];
    return n <= 4 ? verb[1] : verb[2];
}

std::string ReplaceBR(std::string value) { return Engine::ReplaceAll(std::move(value), "[br]", "\n"); }

bool HasPlaceholder(std::string_view s) {
    for (auto open = s.find('{'); open != s.npos; open = s.find('{', open + 1)) {
        const auto close = s.find_first_not_of("0123456789", open + 1);
        // Needs at least one digit directly followed by the closing brace, so neither "{}" nor
        // "{0:00}" counts. After a failed match the search goes on from the next opening brace.
        if (close != s.npos && close > open + 1 && s[close] == '}') return true;
    }
    return false;
}

std::string CutStringForLabel(const Engine::TextLabel& label, std::string str) {
    if (label.resizes() || label.width() <= 0) return str;
    while (label.WidthOf(str) > label.width()) {
        const auto blank = str.rfind(' ');
        if (blank == str.npos) break;
        // Replaces the last blank and what follows it, including dots from the previous pass: "one
        // two three" becomes "one two..." and then "one...". Each pass uses up a blank, so the
        // loop ends, but a single long word can remain wider than the label.
        str.replace(blank, str.npos, "...");
    }
    return str;
}

std::string GetColorHash(Engine::Color color, bool isNeedTags) {
    const std::string digits = GetValueHash(color.r) + GetValueHash(color.g) + GetValueHash(color.b);
    return isNeedTags ? "[" + digits + "]" : digits;
}

// The fraction is cut off: 0.5 gives 127.5, then 127 and "7F". A channel above 1 could give more
// than two digits and break the colour code.
std::string GetValueHash(float val) { return Engine::Format("{0:X2}", Engine::Truncate(val * 255)); }

std::string GetPlatformName() {
    // Platforms other than the iPhone are reported as Android.
    return Engine::Device::Current().platform() == Engine::Platform::IPhone ? "iOS" : "Android";
}

} // namespace GameCore::StringTools
