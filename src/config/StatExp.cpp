/*
 * Looks up gold by count: with {5, 8}, 2 gives 8, 3 gives 0.
 */
#include "config/StatExp.h"

#include <cstddef>

namespace GameCore::Data {

std::int32_t StatExp::GetGold(std::int32_t count) const {
    return count >= 1 && static_cast<std::size_t>(count) <= gold.size() ? gold[count - 1] : 0;
}

} // namespace GameCore::Data
