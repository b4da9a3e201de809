#pragma once

#include "tools/GameRandom.h"
#include "tools/geometry/Point.h"

#include <cstdint>

namespace GameCore::Data {

/// The bounds of a map, in whole units of the scene: left and right along its x, bottom and top along its z.
struct MapSize {
    std::int32_t left = 0;
    std::int32_t right = 0;
    std::int32_t top = 0;
    std::int32_t bottom = 0;

    /// A point of whole numbers within the bounds, these included.
    Tools::Point GetRandomPoint(Tools::GameRandom& random) const;
};

} // namespace GameCore::Data
