/*
 * Picks the Russian form of a unit by its number and puts it in place of tags in a text. For each
 * tag, the digits right before it are read back as a number; only the tag is replaced, so the
 * number stays as it was written.
 */
#include "tools/TextUtils.h"

#include <charconv>
#include <stdexcept>
#include <system_error>

namespace GameCore::Tools::TextUtils {
namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

void WriteOut(std::string& text, std::string_view tag, std::string (*word)(std::int32_t)) {
    for (auto at = text.find(tag, 1); at != text.npos; at = text.find(tag, at)) {
        auto begin = at;
        while (begin > 0 && IsDigit(text[begin - 1])) begin--;
        std::int32_t number = 0;
        // Fails when there are no digits, which makes the range empty, and when the number exceeds
        // 2147483647.
        if (std::from_chars(text.data() + begin, text.data() + at, number).ec != std::errc{}) {
            throw std::invalid_argument("No number before " + std::string(tag) + " in \"" + text + "\"");
        }
        text.replace(at, tag.size(), " " + word(number));
    }
}

} // namespace

std::string
GetNumericValue(std::int32_t number, std::string_view one, std::string_view two, std::string_view five) {
    const std::int32_t digit = number % 10;
    // 21 ends in 1 and takes `one`, while 11 and 12 take `five` despite their last digits.
    const bool teen = number >= 11 && number <= 19;
    if (digit == 1 && !teen) return std::string(one);
    if (digit >= 2 && digit <= 4 && !teen) return std::string(two);
    return std::string(five);
}

std::string NumericValue_Meter(std::int32_t number) {
    return GetNumericValue(number, "метр", "метра", "метров");
}

std::string NumericValue_MeterRP(std::int32_t number) {
    return GetNumericValue(number, "метра", "метров", "метров");
}

std::string CheckNumericValues(std::string text) {
    WriteOut(text, "[m]", NumericValue_Meter);
    WriteOut(text, "[m-rp]", NumericValue_MeterRP);
    return text;
}

} // namespace GameCore::Tools::TextUtils
