/*
 * Parses hexadecimal colour text, using its length to tell whether alpha is present.
 */
#include "engine/core/math/Color.h"

#include <charconv>

namespace Engine {

std::optional<Color> Color::FromHex(std::string_view digits) {
    std::uint32_t value = 0;
    const char* const end = digits.data() + digits.size();
    // Parsing stops at the first character that isn't a digit, short of the end.
    if (std::from_chars(digits.data(), end, value, 16).ptr != end) return std::nullopt;
    if (digits.size() == 6) return Rgb(value);
    if (digits.size() == 8) return Rgb(value >> 8, static_cast<float>(value & 0xFF) / 255);
    return std::nullopt;
}

} // namespace Engine
