#pragma once

#include <cstddef>
#include <string>

namespace GameCore::Tools::StringUtil {

/// Upper-case letters and digits at random. They can be guessed: not for identities or tokens.
std::string RandomString(std::size_t length);

} // namespace GameCore::Tools::StringUtil
