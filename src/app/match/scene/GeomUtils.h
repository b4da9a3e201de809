#pragma once

#include "engine/scene/Layers.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <initializer_list>
#include <string_view>

/// Ground heights and lines of sight in the loaded map. `Point::ToScene` and `Point::FromScene` convert
/// between the map and the scene.
namespace GameCore::GeomUtils {

/// Like `Point::ToScene`, but returns the origin for the empty point.
Engine::Vector3 Convert2DToTopDown(Tools::Point p, float height = 0);

/// Returns the walkable point that is nearest to `p`, on the ground.
Engine::Vector3 HeightRaycast(Tools::Point p);
/// Returns `p` itself, at the height of the walkable ground that is nearest to `origin`.
Engine::Vector3 HeightRaycast(Tools::Point p, Tools::Point origin);

using LayerNames = std::initializer_list<std::string_view>;

/// Whether nothing on these layers lies between the two points.
bool BasicRaycast(Engine::Vector3 a, Engine::Vector3 b, Engine::LayerMask layers);
bool BasicRaycast(Engine::Vector3 a, Engine::Vector3 b, LayerNames layers);
/// The same between two places, at a height above the ground.
bool BasicRaycast(Tools::Point a, Tools::Point b, float height, Engine::LayerMask layers);
/// Also false if a point is empty.
bool BasicRaycast(Tools::Point a, Tools::Point b, float height, LayerNames layers);
/// Whether a character could walk straight from one place to the other.
bool MoveRaycast(Tools::Point a, Tools::Point b);

// The same, but false beyond a `limit` that is positive. Places are seen 1.5 above the ground.
bool VisibilityRaycast(Engine::Vector3 a, Engine::Vector3 b, float limit, Engine::LayerMask layers);
bool VisibilityRaycast(Engine::Vector3 a, Engine::Vector3 b, float limit, LayerNames layers);
bool VisibilityRaycast(Tools::Point a, Tools::Point b, float limit, Engine::LayerMask layers);
bool VisibilityRaycast(Tools::Point a, Tools::Point b, float limit, LayerNames layers);

/// Whether the line between the two heads is free, or else that 1.5 above the ground between the two
/// positions. False beyond a `limit` that is positive.
bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit);
/// The same by instance ids. False if the level lacks one of them.
bool IsTargetVisible(
    std::int16_t seer, std::int16_t target, const Data::Level& level, Engine::LayerMask layers, float limit);
/// A player is visible only by its head, and anything else only by its position.
bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, float limit, LayerNames layers);

/// Returns the point or vector that is one step nearer to `to`, but not beyond it.
template <class Vector>
Vector MoveTo(Vector from, Vector to, float step, bool* reachedTarget = nullptr) {
    constexpr float Tolerance = 1e-5f;
    const float distance = (to - from).Length();
    const bool reached = distance <= step + Tolerance;
    if (reachedTarget) *reachedTarget = reached;
    return reached ? to : from + (to - from) * (step / distance);
}

} // namespace GameCore::GeomUtils
