#pragma once

#include "engine/scene/Layers.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

/// Ground heights and lines of sight in the loaded map. `Point::ToScene` and `Point::FromScene` convert
/// between the map and the scene.
namespace GameCore::GeomUtils {

/// Like `Point::ToScene`, but returns the origin for the empty point.
Engine::Vector3 Convert2DToTopDown(Tools::Point p, float height = 0);

/// Returns the walkable point that is nearest to `p`, on the ground.
Engine::Vector3 HeightRaycast(Tools::Point p);
/// Returns `p` itself, at the height of the walkable ground that is nearest to `origin`.
Engine::Vector3 HeightRaycast(Tools::Point p, Tools::Point origin);

/// Whether nothing on these layers lies between the two points.
bool BasicRaycast(Engine::Vector3 a, Engine::Vector3 b, Engine::LayerMask layers);

/// Whether the line between the two heads is free, or else that 1.5 above the ground between the two
/// positions. False beyond a `limit` that is positive.
bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit);

} // namespace GameCore::GeomUtils
