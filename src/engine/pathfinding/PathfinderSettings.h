#pragma once

#include <string_view>

namespace Engine {

/// A JSON object sets these under their names. What it leaves out stays as it is here.
struct PathfinderSettings {
    float flightSpread = 5000; ///< of a flight that gives none, in thousandths of a map unit

    static PathfinderSettings Parse(std::string_view json);
};

} // namespace Engine
