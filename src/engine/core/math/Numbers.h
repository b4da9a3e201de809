#pragma once

#include <cmath>
#include <cstdint>
#include <limits>

namespace Engine {

/// The number without its fraction. Infinities and NaN give 0; what is out of range, the nearest limit.
/// (The plain cast is undefined for all three.)
inline std::int32_t Truncate(double number) {
    if (!std::isfinite(number)) return 0;
    if (number >= std::numeric_limits<std::int32_t>::max()) return std::numeric_limits<std::int32_t>::max();
    if (number <= std::numeric_limits<std::int32_t>::min()) return std::numeric_limits<std::int32_t>::min();
    return static_cast<std::int32_t>(number);
}
inline std::int32_t Truncate(float number) { return Truncate(static_cast<double>(number)); }

} // namespace Engine
