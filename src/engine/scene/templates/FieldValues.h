#pragma once

#include "engine/core/math/Color.h"
#include "engine/core/math/Curve.h"
#include "engine/core/math/Vector2.h"
#include "engine/core/math/Vector3.h"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// How the texts of a template become values. Another type joins by an overload of `ParseField` in its own
/// namespace. A text that doesn't fit throws a std::runtime_error, to which the loader adds file and line.
namespace Engine {

void ParseField(std::string_view text, bool& value); ///< "true" or "false"
void ParseField(std::string_view text, int& value);
void ParseField(std::string_view text, float& value);
void ParseField(std::string_view text, std::string& value);
void ParseField(std::string_view text, Vector2& value); ///< "x y", or one number for both
void ParseField(std::string_view text, Vector3& value); ///< "x y z", "x y", or one number for all three
/// "#RRGGBB", "#RRGGBBAA" or a name from the theme, and optionally an alpha: "ink 0.7".
void ParseField(std::string_view text, Color& value);
/// "linear", "easeIn", "easeOut", "easeInOut", "easeOutBack", or keys: "time value [slope]; ...".
void ParseField(std::string_view text, Curve& value);

/// The items of a list: separated by semicolons if it has any, otherwise by white space.
std::vector<std::string_view> SplitList(std::string_view text);

template <class T>
void ParseField(std::string_view text, std::vector<T>& values);
template <class T>
void ParseField(std::string_view text, std::optional<T>& value); ///< none for an empty text

template <class T>
T Parsed(std::string_view text) {
    T value{};
    ParseField(text, value);
    return value;
}

/// The names of an enumeration's values, or of any other fixed set.
template <class T>
using Choices = std::vector<std::pair<std::string_view, T>>;

[[noreturn]] void ThrowExpected(std::string_view expected, std::string_view text);

template <class T>
T Choose(std::string_view text, const Choices<T>& choices) {
    std::string names = "one of";
    for (const auto& [name, value] : choices) {
        if (name == text) return value;
        names.append(" ").append(name);
    }
    ThrowExpected(names, text);
}

template <class T>
void ParseField(std::string_view text, std::vector<T>& values) {
    values.clear();
    for (const std::string_view item : SplitList(text)) values.push_back(Parsed<T>(item));
}

template <class T>
void ParseField(std::string_view text, std::optional<T>& value) {
    value = text.empty() ? std::nullopt : std::optional(Parsed<T>(text));
}

} // namespace Engine
