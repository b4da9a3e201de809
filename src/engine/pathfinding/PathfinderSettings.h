#pragma once

#include <string_view>

namespace Engine {

/// Read from the JSON members of the same names. Missing members keep these defaults.
struct PathfinderSettings {
    float flightSpread = 5000; ///< of a flight that gives none, in thousandths of a map unit

    static PathfinderSettings Parse(std::string_view json);
};

} // namespace Engine
