#pragma once

#include <cstdint>

namespace GameCore::Data {

/// A character moves between leagues by the experience that it earns in a match.
struct League {
    std::int32_t id = 0;
    std::int32_t rating = 0;
    std::int32_t incExp = 0;
    std::int32_t inc2Exp = 0;
    std::int32_t decExp = 0;
    std::int32_t bonus = 0; ///< percent, on the rewards of the player's matches
};

} // namespace GameCore::Data
