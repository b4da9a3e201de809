#pragma once

#include "engine/core/math/Vector3.h"

#include <optional>

namespace Engine {

/// Lengths are in thousandths of a map unit.
struct Flight {
    float length; ///< how long the way should be at least
    float aim;    ///< what counts at its end: from 0, a long way, to 1, distance from the threat
    std::optional<float> spread = {}; ///< how much longer the way may be; by default as the settings say
};

/// Asks for the way to a place or, with a flight, for one that leads away from there.
struct PathRequest {
    Vector3 start;
    Vector3 target;
    std::optional<Flight> flight = {};
};

} // namespace Engine
