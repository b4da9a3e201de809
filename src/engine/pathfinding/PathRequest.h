#pragma once

#include "engine/core/math/Vector3.h"

#include <optional>

namespace Engine {

/// Lengths are in thousandths of a map unit.
struct Flight {
    float length;                     ///< the minimum length of the path
    float aim;                        ///< how ends are rated: 0 by path length, 1 by distance from the threat
    std::optional<float> spread = {}; ///< how much longer the path may be; defaults to the settings
};

/// Requests a path to a position or, with a flight, a path away from that position.
struct PathRequest {
    Vector3 start;
    Vector3 target;
    std::optional<Flight> flight = {};
};

} // namespace Engine
