#pragma once

#include <string>
#include <string_view>

namespace GameCore::Tools::MD5Util {

/// Returns the MD5 digest as 32 lower-case hexadecimal digits. For identification only, not for security.
std::string GetMD5(std::string_view text);

} // namespace GameCore::Tools::MD5Util
