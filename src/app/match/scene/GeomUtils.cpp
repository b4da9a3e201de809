/*
 * Answers whether straight lines in the map's scene are free, for map points, scene points and
 * game instances. Map points are first put on the nearest walkable ground and raised by a height;
 * the overloads then end in one physics ray in the first BasicRaycast. The VisibilityRaycast
 * overloads check the distance before that, which spares the ray for targets out of range. The
 * ground lookups need the pathfinder of ScenePaths, and the head tests need the instances'
 * animation controllers.
 */
#include "app/match/scene/GeomUtils.h"

#include "app/match/scene/ScenePaths.h"
#include "app/match/views/AnimationController.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/physics/Physics.h"
#include "simulation/replication/GameInstance.h"
#include "simulation/world/Level.h"

namespace GameCore::GeomUtils {
namespace {

using Engine::Vector3;

constexpr float EyeHeight = 1.5f;
constexpr float KneeHeight = 0.25f;

// A limit of 0 or less means unlimited: distance 8 fails limit 5 but passes limit 0.
bool IsWithin(float distance, float limit) { return limit <= 0 || distance <= limit; }

bool SeesHead(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit) {
    const auto from = AnimationController::Of(seer);
    const auto to = AnimationController::Of(target);
    // Without a controller on either side there is no head to aim at, which counts as not seen.
    if (!from || !to) return false;
    return VisibilityRaycast(
        from->SimulatedPlaceOf(*from->head), to->SimulatedPlaceOf(*to->head), limit, layers);
}

} // namespace

Vector3 Convert2DToTopDown(Tools::Point p, float height) { return p.empty() ? Vector3{} : p.ToScene(height); }

Vector3 HeightRaycast(Tools::Point p) { return ScenePaths::Pathfinder().Nearest(Convert2DToTopDown(p)); }

Vector3 HeightRaycast(Tools::Point p, Tools::Point origin) {
    return Convert2DToTopDown(p, HeightRaycast(origin).y);
}

bool BasicRaycast(Vector3 a, Vector3 b, Engine::LayerMask layers) {
    // Equal points have no direction to normalise, so they count as free without a ray.
    return a == b || !Engine::Physics::Raycast({a, (b - a).Normalized()}, a.Distance(b), layers);
}

bool BasicRaycast(Vector3 a, Vector3 b, LayerNames layers) {
    return BasicRaycast(a, b, Engine::Layers::Mask(layers));
}

bool BasicRaycast(Tools::Point a, Tools::Point b, float height, Engine::LayerMask layers) {
    const Vector3 raised = Vector3::Up * height;
    return BasicRaycast(HeightRaycast(a) + raised, HeightRaycast(b) + raised, layers);
}

bool BasicRaycast(Tools::Point a, Tools::Point b, float height, LayerNames layers) {
    // Tested before the points: with no layers to block it, the line is free even if a point is
    // empty.
    if (layers.size() == 0) return true;
    return !a.empty() && !b.empty() && BasicRaycast(a, b, height, Engine::Layers::Mask(layers));
}

bool MoveRaycast(Tools::Point a, Tools::Point b) {
    return BasicRaycast(a, b, KneeHeight, {"Walls", "Doors", "Obstacles", "Objects"});
}

bool VisibilityRaycast(Vector3 a, Vector3 b, float limit, Engine::LayerMask layers) {
    return IsWithin(a.Distance(b), limit) && BasicRaycast(a, b, layers);
}

bool VisibilityRaycast(Vector3 a, Vector3 b, float limit, LayerNames layers) {
    return IsWithin(a.Distance(b), limit) && BasicRaycast(a, b, layers);
}

bool VisibilityRaycast(Tools::Point a, Tools::Point b, float limit, Engine::LayerMask layers) {
    return IsWithin(a.Distance(b), limit) && BasicRaycast(a, b, EyeHeight, layers);
}

bool VisibilityRaycast(Tools::Point a, Tools::Point b, float limit, LayerNames layers) {
    return IsWithin(a.Distance(b), limit) && BasicRaycast(a, b, EyeHeight, layers);
}

bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit) {
    // A hidden head, or a missing controller, still leaves the second ray between the positions.
    return (target.IsPlayer() && SeesHead(seer, target, layers, limit)) ||
        VisibilityRaycast(seer.GetPosition(), target.GetPosition(), limit, layers);
}

bool IsTargetVisible(
    std::int16_t seer, std::int16_t target, const Data::Level& level, Engine::LayerMask layers, float limit) {
    const Data::GameInstance* const from = level.GetTarget(seer);
    const Data::GameInstance* const to = level.GetTarget(target);
    return from && to && IsTargetVisible(*from, *to, layers, limit);
}

bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, float limit, LayerNames layers) {
    // Unlike the overload that takes a mask before the limit, this one has no fallback to the
    // positions for a player.
    if (target.IsPlayer()) return SeesHead(seer, target, Engine::Layers::Mask(layers), limit);
    return VisibilityRaycast(seer.GetPosition(), target.GetPosition(), limit, layers);
}

} // namespace GameCore::GeomUtils
