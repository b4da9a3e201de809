#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

namespace Engine {

/// Rounds towards zero. Returns 0 for infinities and NaN, and saturates values that are out of range. A plain
/// cast is undefined in all three cases.
inline std::int32_t Truncate(double number) {
    if (!std::isfinite(number)) return 0;
    if (number >= std::numeric_limits<std::int32_t>::max()) return std::numeric_limits<std::int32_t>::max();
    if (number <= std::numeric_limits<std::int32_t>::min()) return std::numeric_limits<std::int32_t>::min();
    return static_cast<std::int32_t>(number);
}
inline std::int32_t Truncate(float number) { return Truncate(static_cast<double>(number)); }

} // namespace Engine
