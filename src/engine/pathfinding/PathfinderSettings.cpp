/*
 * Reads the pathfinder's settings from JSON text and throws if a value is unusable.
 */
#include "engine/pathfinding/PathfinderSettings.h"

#include "engine/core/Json.h"

#include <cmath>
#include <stdexcept>

namespace Engine {

PathfinderSettings PathfinderSettings::Parse(std::string_view json) {
    const Json object = ParseJson(json, "the pathfinder's settings text");
    if (!object.is_object()) throw std::runtime_error("the pathfinder's settings are not a JSON object");

    PathfinderSettings settings;
    const Json& spread = Member(object, "flightSpread");
    // An explicit null counts as missing and keeps the default.
    if (spread.is_null()) return settings;
    // Turns a string or any other type into -1, so that the check below rejects it with the same
    // error as a negative length. 0 is accepted.
    settings.flightSpread = spread.is_number() ? spread.get<float>() : -1;
    if (!std::isfinite(settings.flightSpread) || settings.flightSpread < 0)
        throw std::runtime_error("the pathfinder's setting flightSpread is not a length");
    return settings;
}

} // namespace Engine
