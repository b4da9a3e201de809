#pragma once

#include <cstdint>

/// Calendar times as they are sent and stored: ticks of 100 ns since the year 1.
namespace GameCore::DateTicks {

std::int64_t UtcNow();
std::int64_t LocalNow();

/// Whether it lies in the years 1 to 9999. A stored value that doesn't is damaged.
bool IsValid(std::int64_t ticks);

} // namespace GameCore::DateTicks
