/*
 * Turns the content of an argument into text. Decimal numbers are first split into digits and a
 * point, and rounding and writing work on those digits instead of the binary value, so that a
 * number rounds as it reads. Hexadecimal forms bypass this and use the bits of the integer. A form
 * is checked while it is applied, and an unsuitable one throws; texts, NaN and infinity ignore it.
 */
#include "engine/core/text/FormatArgument.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Engine {
namespace {

/// A number's digits and the position of the decimal point, which is negative for 0.001 and beyond the digits
/// for 1000. Zero has no digits.
struct Decimal {
    // The value is 0.digits times ten to the power of `point`: 12.5 has the digits 125 and point
    // 2, and 0.001 has the digit 1 and point -2. Trailing zeros are left out, so the size tells
    // how many decimals are needed.
    std::string digits;
    int point = 0;
    bool negative = false;

    void Round(int decimals);
    std::string Write(int leastWhole, int leastDecimals, bool grouped = false) const;
};

// Keeps the first `point + decimals` digits and lets the next one decide. For 1.005 and 2
// decimals, 3 of the digits 1005 are kept, and the 5 turns 100 into 101, which reads 1.01.
void Decimal::Round(int decimals) {
    const int kept = point + decimals;
    if (kept >= static_cast<int>(digits.size())) return;
    // With `kept` at 0 the first digit itself decides: 0.006 to 2 decimals becomes 0.01. Below 0
    // the number is less than a tenth of the last place, so nothing is left of it.
    const bool up = kept >= 0 && digits[static_cast<std::size_t>(kept)] >= '5';
    digits.resize(static_cast<std::size_t>(std::max(kept, 0)));
    if (up) {
        while (digits.ends_with('9')) digits.pop_back();
        // Nines that carry over become zeros, which aren't stored. If all were nines, a new digit
        // goes in front: 9.99 to one decimal leaves the digit 1 and point 2, which is 10.
        if (digits.empty()) {
            digits += '1';
            ++point;
        } else {
            ++digits.back();
        }
    }
    while (digits.ends_with('0')) digits.pop_back();
}

std::string Decimal::Write(int leastWhole, int leastDecimals, bool grouped) const {
    const int size = static_cast<int>(digits.size());
    // Places outside the digits are zeros: those before them in 0.001, those after them in 1000.
    const auto digit = [&](int place) {
        return place >= 0 && place < size ? digits[static_cast<std::size_t>(place)] : '0';
    };
    // Without digits the point means nothing, and may be left over from rounding: 0.0006 rounded
    // to 2 decimals still has point -3, which would write a third decimal.
    const int whole = std::max(digits.empty() ? 0 : point, leastWhole);
    const int decimals = std::max(digits.empty() ? 0 : size - point, leastDecimals);

    std::string text;
    // A number that was rounded to zero loses its sign: -0.001 as F2 is 0.00.
    if (negative && !digits.empty()) text += '-';
    for (int left = whole; left > 0; --left) {
        text += digit(point - left);
        // `left` includes the digit just written, so a comma follows when a multiple of three
        // remains: in 1490 after the 1, at left = 4. The test for more than 1 keeps a comma off
        // the end.
        if (grouped && left > 1 && left % 3 == 1) text += ',';
    }
    if (decimals > 0) text += '.';
    for (int place = 0; place < decimals; ++place) text += digit(point + place);
    return text;
}

Decimal DecimalOf(std::uint64_t magnitude, bool negative) {
    std::string digits = std::to_string(magnitude);
    // Taken before the zeros are dropped, as the point must still count them: 1000 becomes the
    // digit 1 with point 4.
    const int point = static_cast<int>(digits.size());
    while (digits.ends_with('0')) digits.pop_back();
    return {std::move(digits), point, negative};
}

template <std::floating_point T>
std::string Scientific(T number) {
    // Without a precision, to_chars writes the fewest digits that read back as the same value. The
    // buffer suffices for float and double, the types used here.
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, number, std::chars_format::scientific).ptr};
}

template <std::floating_point T>
Decimal DecimalOf(T number) {
    const std::string text = Scientific(std::abs(number)); // such as 1.25e-05
    const std::size_t exponent = text.find('e');
    std::string digits = text.substr(0, exponent);
    std::erase(digits, '.');
    while (digits.ends_with('0')) digits.pop_back();
    // Scientific notation has one digit before its point, hence the + 1: 1.25e-05 gives the digits
    // 125 and point -4.
    return {std::move(digits), std::stoi(text.substr(exponent + 1)) + 1, std::signbit(number)};
}

[[noreturn]] void FailForm(std::string_view form) {
    throw std::invalid_argument("\"" + std::string(form) + "\" is no form for this number");
}

/// The digits after the letter of a form such as F2.
int CountIn(std::string_view form, int otherwise) {
    const std::string_view digits = form.substr(1);
    if (digits.empty()) return otherwise;
    // At most two digits, so the count stays below 100 and stoi can't overflow.
    if (digits.size() > 2 || digits.find_first_not_of("0123456789") != std::string_view::npos) FailForm(form);
    return std::stoi(std::string(digits));
}

/// For forms such as `0.0#`.
std::string WritePattern(Decimal number, std::string_view form) {
    const std::size_t dot = std::min(form.find('.'), form.size());
    std::string whole(form.substr(0, dot));
    const std::string_view decimals = form.substr(std::min(dot + 1, form.size()));
    // A comma anywhere in the whole part turns on groups of three; its position doesn't matter.
    // With `#,0.0#`, 1490.5 becomes 1,490.5.
    const bool grouped = std::erase(whole, ',') > 0;
    if (whole.find_first_not_of("#0") != std::string::npos ||
        decimals.find_first_not_of("#0") != std::string_view::npos)
        FailForm(form);

    // Counts the places from the first 0 on, so `#00` writes at least 2 digits. A pattern without
    // a 0 writes none for zero.
    const std::size_t leastWhole = whole.size() - std::min(whole.find('0'), whole.size());
    const std::size_t leastDecimals = decimals.rfind('0') + 1; // none: npos + 1 is 0
    number.Round(static_cast<int>(decimals.size()));
    return number.Write(static_cast<int>(leastWhole), static_cast<int>(leastDecimals), grouped);
}

std::string WriteHexadecimal(std::uint64_t bits, std::string_view form) {
    char buffer[16];
    std::string text(buffer, std::to_chars(buffer, buffer + sizeof buffer, bits, 16).ptr);
    if (form[0] == 'X') {
        for (char& digit : text) {
            if (digit >= 'a') digit -= 'a' - 'A';
        }
    }
    // Pads only, never cuts: a 32-bit -1 as X2 is still FFFFFFFF.
    const auto least = static_cast<std::size_t>(CountIn(form, 1));
    return std::string(least - std::min(least, text.size()), '0') + text;
}

std::string WriteDecimal(Decimal number, std::string_view form) {
    // The form must not be empty here; both callers handle that case before.
    if (form[0] != 'F') return WritePattern(std::move(number), form);
    const int decimals = CountIn(form, 2);
    number.Round(decimals);
    return number.Write(1, decimals);
}

template <std::floating_point T>
std::string Write(T number, std::string_view form) {
    // These must leave first: to_chars writes them as words, without the exponent that DecimalOf
    // looks for.
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    const Decimal decimal = DecimalOf(number);
    if (!form.empty()) return WriteDecimal(decimal, form);
    // Numbers from 0.00001 to below 1e15 are written out, others in scientific notation, such as
    // 1e-06 and 1e+15.
    const bool readable = decimal.digits.empty() || (decimal.point > -5 && decimal.point <= 15);
    return readable ? decimal.Write(1, 0) : Scientific(number);
}

} // namespace

std::string FormatArgument::ToText(std::string_view form) const {
    if (const auto* text = std::get_if<std::string>(&content)) return *text;
    if (const auto* number = std::get_if<float>(&content)) return Write(*number, form);
    if (const auto* number = std::get_if<double>(&content)) return Write(*number, form);

    const auto& number = std::get<Integer>(content);
    if (form.starts_with('X') || form.starts_with('x')) return WriteHexadecimal(number.bits, form);
    const Decimal decimal = DecimalOf(number.magnitude, number.negative);
    if (form.empty()) return decimal.Write(1, 0);
    // The sign doesn't count as a digit: -7 as D4 is -0007.
    if (form[0] == 'D') return decimal.Write(CountIn(form, 1), 0);
    return WriteDecimal(decimal, form);
}

} // namespace Engine
