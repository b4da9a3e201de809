#pragma once

#include <cstddef>
#include <string>

namespace GameCore::Tools::StringUtil {

/// Returns random upper-case letters and digits. They are predictable: don't use them for ids or tokens.
std::string RandomString(std::size_t length);

} // namespace GameCore::Tools::StringUtil
