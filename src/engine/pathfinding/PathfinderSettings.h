#pragma once

#include <string_view>

namespace Engine {

/// A JSON object may set these under their names; it needn't set all.
struct PathfinderSettings {
    float flightSpread = 5000; ///< of a flight that gives none, in thousandths of a map unit
    float threatRadius = 1;    ///< how near a flight may pass the threat, in map units

    static PathfinderSettings Parse(std::string_view json);
};

} // namespace Engine
