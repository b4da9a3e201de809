#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

inline constexpr std::string_view WhiteSpace = " \t\r\n";

/// Removes the white space at both ends.
std::string_view Trim(std::string_view text);
/// Changes only ASCII letters, whatever the locale.
std::string ToLower(std::string text);
/// Doesn't search the inserted text again. `from` must not be empty.
std::string ReplaceAll(std::string text, std::string_view from, std::string_view to);
/// The result includes empty pieces. `separator` must not be empty.
std::vector<std::string> Split(std::string_view text, std::string_view separator);

/// Whether a byte of a UTF-8 text is the first of its character.
constexpr bool StartsCharacter(char byte) { return (byte & 0xC0) != 0x80; }
std::size_t CountCharacters(std::string_view utf8);

} // namespace Engine
