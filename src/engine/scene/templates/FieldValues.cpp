/*
 * Turns the texts of a template into typed values, and throws where a text doesn't fit. Vectors
 * and curve keys go through SplitList and then the float overload, so one strict number parser
 * serves them all. The fixed words go through Choose, whose error lists the words it would have
 * taken.
 */
#include "engine/scene/templates/FieldValues.h"

#include "engine/core/text/Strings.h"
#include "engine/scene/templates/Theme.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Engine {
namespace {

template <class Number>
void ParseNumber(std::string_view text, Number& value, std::string_view expected) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars stops at the first character that doesn't fit, so the end has to be compared too:
    // "1.5" read as an int yields 1 and stops at the dot, which is refused. The last test refuses
    // "inf" and "nan", which from_chars accepts for a float.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(value))
        ThrowExpected(expected, text);
}

std::vector<float> ParseNumbers(std::string_view text, std::size_t least, std::size_t most) {
    const auto numbers = Parsed<std::vector<float>>(text);
    if (numbers.size() < least || numbers.size() > most)
        ThrowExpected(std::to_string(least) + " to " + std::to_string(most) + " numbers", text);
    return numbers;
}

Curve ParseKeys(std::string_view text) {
    std::vector<Curve::Key> keys;
    for (const std::string_view key : SplitList(text)) {
        // The semicolons are gone by now, so each key splits at white space: "0 0; 1 1 2" gives a
        // key 0, 0 with slope 0 and a key 1, 1 with slope 2.
        const auto numbers = ParseNumbers(key, 2, 3);
        keys.push_back({numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : 0});
    }
    return Curve(std::move(keys));
}

} // namespace

void ThrowExpected(std::string_view expected, std::string_view text) {
    throw std::runtime_error("expected " + std::string(expected) + ", not \"" + std::string(text) + '"');
}

std::vector<std::string_view> SplitList(std::string_view text) {
    const std::string_view separators = text.find(';') == text.npos ? WhiteSpace : ";";
    std::vector<std::string_view> items;
    for (std::size_t start = 0; start < text.size();) {
        const std::size_t end = std::min(text.find_first_of(separators, start), text.size());
        const std::string_view item = Trim(text.substr(start, end - start));
        // Drops the empty items that repeated spaces or a final semicolon leave.
        if (!item.empty()) items.push_back(item);
        start = end + 1;
    }
    return items;
}

void ParseField(std::string_view text, bool& value) {
    value = Choose<bool>(text, {{"true", true}, {"false", false}});
}

void ParseField(std::string_view text, int& value) { ParseNumber(text, value, "a whole number"); }

void ParseField(std::string_view text, float& value) { ParseNumber(text, value, "a number"); }

void ParseField(std::string_view text, std::string& value) { value = text; }

void ParseField(std::string_view text, Vector2& value) {
    const auto numbers = ParseNumbers(text, 1, 2);
    // With one number, front and back are the same element.
    value = {numbers.front(), numbers.back()};
}

void ParseField(std::string_view text, Vector3& value) {
    const auto numbers = ParseNumbers(text, 1, 3);
    if (numbers.size() == 1)
        value = Vector3::One * numbers[0];
    else
        value = {numbers[0], numbers[1], numbers.size() == 3 ? numbers[2] : 0};
}

void ParseField(std::string_view text, Color& value) {
    const auto words = SplitList(text);
    if (words.empty() || words.size() > 2) ThrowExpected("a colour", text);
    const auto color =
        words[0].starts_with('#') ? Color::FromHex(words[0].substr(1)) : Theme::ColorNamed(words[0]);
    if (!color) ThrowExpected("a colour", text);
    value = words.size() == 2 ? color->WithAlpha(Parsed<float>(words[1])) : *color;
}

void ParseField(std::string_view text, Curve& value) {
    static const Choices<Curve> easings{
        {"linear", Curve()},
        {"easeIn", Curve::EaseIn()},
        {"easeOut", Curve::EaseOut()},
        {"easeInOut", Curve::EaseInOut()},
        {"easeOutBack", Curve::EaseOutBack()}};
    // A single key needs a semicolon to be taken as one: "0 1;" is a key, while "0 1" is looked up
    // among the names and refused.
    value = text.find(';') == text.npos ? Choose(text, easings) : ParseKeys(text);
}

} // namespace Engine
