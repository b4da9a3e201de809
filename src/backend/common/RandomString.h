#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace GameCore::RandomString {

inline constexpr std::string_view Chars = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

/// The text can be guessed: it is not for identities or tokens.
std::string Generate(std::size_t length, std::string_view chars = Chars);

} // namespace GameCore::RandomString
