#pragma once

#include <cstddef>
#include <string>

namespace Engine {

/// Returns cryptographically random lower-case hexadecimal digits.
std::string RandomHexDigits(std::size_t count);
/// Returns a version 4 UUID in its hyphenated form.
std::string RandomUuid();

} // namespace Engine
