#pragma once

#include "engine/core/text/FormatArgument.h"

#include <array>
#include <span>
#include <string>
#include <string_view>

namespace Engine {

/// Fills in the placeholders of a text:
///
///     Format("{0, -20} {1:F2} s", name, seconds)
///
/// A placeholder is `{index}`, `{index, width}` or `{index, width:form}`. A width pads with blanks on the
/// left, a negative one on the right, and counts characters. `{{` and `}}` stand for the braces. A format
/// that can't be filled throws a std::invalid_argument.
///
/// Number forms; all round halves away from zero, as the shortest exact digits show them:
///
///     F  F3        2 or 3 decimals                          1.005 -> 1.01
///     D4           a whole number of at least 4 digits      7 -> 0007
///     X  X2  x2    hexadecimal                              10 -> A, 0A, 0a
///     00  0.0#     0 is a digit, # one only where needed    7 -> 07, 7.0
///     #,0          groups of three                          1490 -> 1,490
template <Textual... Arguments>
std::string Format(std::string_view format, const Arguments&... arguments);
std::string Format(std::string_view format, std::span<const FormatArgument> arguments);

/// Converts a value to text, as `Format("{0}", value)` does:
///
/// - a number in its shortest exact digits, whatever the locale; an enumerator as its number;
/// - `True` or `False`;
/// - `(1, 2)` for the values of a tuple, such as an event of a stream;
/// - nothing for an absent text, a null pointer and an empty optional, else what they refer to;
/// - for a type of our own, what the function `ToText(const T&)` beside it gives. (Types of this
///   namespace declare it as a friend in their body.)
inline namespace Functions {
inline constexpr auto ToText = []<Textual T>(const T& value) { return FormatArgument(value).ToText(); };
}

template <Textual... Arguments>
std::string Format(std::string_view format, const Arguments&... arguments) {
    const std::array<FormatArgument, sizeof...(Arguments)> list{FormatArgument(arguments)...};
    return Format(format, std::span<const FormatArgument>(list));
}

} // namespace Engine
