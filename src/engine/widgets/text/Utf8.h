#pragma once

#include <string>
#include <string_view>

namespace Engine::Utf8 {

/// Malformed bytes become U+FFFD.
std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view characters);

} // namespace Engine::Utf8
