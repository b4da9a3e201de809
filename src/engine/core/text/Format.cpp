/*
 * Builds the result from left to right: literal text is copied up to the next brace, a doubled
 * brace becomes a single one, and a placeholder goes to Fill, which splits it, looks up its
 * argument and pads the text. A format that doesn't fit throws with the whole format in its
 * message, and the partly built result is lost.
 */
#include "engine/core/text/Format.h"

#include "engine/core/text/ParseInteger.h"
#include "engine/core/text/Strings.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>

namespace Engine {
namespace {

[[noreturn]] void Fail(std::string_view format, const std::string& reason) {
    throw std::invalid_argument("The format \"" + std::string(format) + "\" " + reason);
}

// Sixteen bits limit an index or a width to 65535. An empty text, a sign or a blank inside the
// number fails, so `{}` is no placeholder.
std::size_t ParseNumber(std::string_view text, std::string_view format) {
    const auto number = ParseInteger<std::uint16_t>(text);
    if (!number) Fail(format, "has a placeholder without a valid number");
    return *number;
}

/// Appends the text of one placeholder, given without its braces.
void Fill(
    std::string& result,
    std::string_view placeholder,
    std::string_view format,
    std::span<const FormatArgument> arguments) {
    // The form is cut off first, so that the comma of a form such as `#,0` isn't taken for the one
    // before the width. `0, -8:F2` gives the place `0, -8` and the form `F2`. Without a colon, the
    // place is everything and the form is empty.
    const std::size_t colon = std::min(placeholder.find(':'), placeholder.size());
    const std::string_view form = placeholder.substr(std::min(colon + 1, placeholder.size()));
    const std::string_view place = placeholder.substr(0, colon);
    const std::size_t comma = std::min(place.find(','), place.size());

    const std::size_t index = ParseNumber(Trim(place.substr(0, comma)), format);
    if (index >= arguments.size()) {
        const std::string count = std::to_string(arguments.size());
        Fail(format, "asks for {" + std::to_string(index) + "}, but has only " + count + " argument(s)");
    }
    const std::string text = arguments[index].ToText(form);

    std::size_t blanks = 0;
    bool blanksLast = false;
    if (comma < place.size()) {
        std::string_view width = Trim(place.substr(comma + 1));
        blanksLast = width.starts_with('-');
        if (blanksLast) width.remove_prefix(1);
        const std::size_t wanted = ParseNumber(width, format);
        // Taking the minimum keeps the unsigned difference from wrapping: width 5 leaves 2 blanks
        // for 3 characters and none for 8. A longer text isn't cut.
        blanks = wanted - std::min(wanted, CountCharacters(text));
    }
    if (!blanksLast) result.append(blanks, ' ');
    result += text;
    if (blanksLast) result.append(blanks, ' ');
}

} // namespace

std::string Format(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string result;
    std::size_t at = 0;
    while (at < format.size()) {
        const std::size_t brace = std::min(format.find_first_of("{}", at), format.size());
        result += format.substr(at, brace - at);
        if (brace == format.size()) break;

        // Must come before the search for a pair, or `{{` would open a placeholder. After a brace
        // at the very end the rest is empty, which is still a valid substr.
        if (format.substr(brace + 1).starts_with(format[brace])) { // doubled: the brace itself
            result += format[brace];
            at = brace + 2;
            continue;
        }
        const std::size_t end = format.find('}', brace);
        if (format[brace] == '}' || end == std::string_view::npos)
            Fail(format, "has a brace without its pair");
        Fill(result, format.substr(brace + 1, end - brace - 1), format, arguments);
        at = end + 1;
    }
    return result;
}

} // namespace Engine
