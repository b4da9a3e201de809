#pragma once

#include <cstdint>
#include <vector>

namespace GameCore::Data {

/// What a statistic of a match earns.
struct StatExp {
    std::int32_t id = 0;
    std::int32_t experience = 0;    ///< per occurrence
    std::vector<std::int32_t> gold; ///< the first one is for a count of 1
    std::int32_t limit = 0;         ///< times that earn experience; 0 is no limit

    /// Returns the gold for this count, or 0 beyond the end of the list.
    std::int32_t GetGold(std::int32_t count) const;
};

} // namespace GameCore::Data
