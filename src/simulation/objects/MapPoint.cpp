/*
 * Makes a fresh marker through the engine's factory and then gives it its position.
 */
#include "simulation/objects/MapPoint.h"

#include "engine/core/Make.h"

namespace GameCore::Data {

std::shared_ptr<MapPoint> MapPoint::Spawn(Point at) {
    auto marker = Engine::Make<MapPoint>();
    marker->position = at;
    return marker;
}

} // namespace GameCore::Data
