#include "engine/pathfinding/PathfinderSettings.h"

#include "engine/Json.h"

#include <cmath>
#include <stdexcept>
#include <string>

namespace Engine {

PathfinderSettings PathfinderSettings::Parse(std::string_view json) {
    const Json object = ParseJson(json, "the pathfinder's settings text");
    if (!object.is_object()) throw std::runtime_error("the pathfinder's settings are not a JSON object");

    const auto read = [&](const char* name, float& setting) {
        const Json& member = Member(object, name);
        if (member.is_null()) return;
        const float value = member.is_number() ? member.get<float>() : -1;
        if (!std::isfinite(value) || value < 0)
            throw std::runtime_error("the pathfinder's setting " + std::string(name) + " is not a length");
        setting = value;
    };
    PathfinderSettings settings;
    read("flightSpread", settings.flightSpread);
    read("threatRadius", settings.threatRadius);
    return settings;
}

} // namespace Engine
