#pragma once

#include "simulation/fwd.h"

namespace GameCore::Data {

enum class DamageType { Blood, Poison };

/// A hit of the maniac that has landed.
struct HitInfo {
    PlayerObject* target = nullptr;
    bool instant = false; ///< also stuns
    bool damage = false;  ///< wounds
    bool slow = false;
};

} // namespace GameCore::Data
