#pragma once

#include <cstdint>

namespace GameCore::Data {

/// An item slot of a character.
struct SlotPrice {
    std::int32_t id = 0;
    std::int32_t unlockLevel = 0; ///< of the character
    std::int32_t goldPrice = 0;
};

struct WorkbenchSlot {
    std::int32_t id = 0;
    std::int32_t goldPrice = 0;
};

} // namespace GameCore::Data
