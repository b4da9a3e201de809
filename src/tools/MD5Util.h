#pragma once

#include <string>
#include <string_view>

namespace GameCore::Tools::MD5Util {

/// The MD5 digest as 32 lower-case hexadecimal digits. It tells texts apart, and protects nothing.
std::string GetMD5(std::string_view text);

} // namespace GameCore::Tools::MD5Util
