/*
 * Places map points on the scene's ground and tests lines of sight between them. IsTargetVisible
 * tries the heads first if the target is a player and falls back to the raised positions; both
 * ways check the range before they cast a ray with BasicRaycast. Ground heights come from the
 * pathfinder's nearest walkable point, not from a physics ray.
 */
#include "app/client/match/GeomUtils.h"

#include "app/client/match/ScenePaths.h"
#include "app/client/views/AnimationController.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/physics/Physics.h"
#include "simulation/replication/GameInstance.h"

namespace GameCore::GeomUtils {
namespace {

using Engine::Vector3;

constexpr float EyeHeight = 1.5f;

// A limit of 0 or less means that distance doesn't matter.
bool IsWithin(float distance, float limit) { return limit <= 0 || distance <= limit; }

bool SeesHead(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit) {
    const auto from = AnimationController::GetHead(seer);
    const auto to = AnimationController::GetHead(target);
    // Without both heads there is no line to test, and the caller goes on to compare positions.
    if (!from || !to) return false;
    const Vector3 a = from->transform().position();
    const Vector3 b = to->transform().position();
    return IsWithin(a.Distance(b), limit) && BasicRaycast(a, b, layers);
}

bool SeesPosition(Tools::Point from, Tools::Point to, Engine::LayerMask layers, float limit) {
    const Vector3 raised = Vector3::Up * EyeHeight;
    // The range is measured on the flat map here, so a difference in height doesn't count, whereas
    // SeesHead measures between the heads in space.
    return IsWithin(from.Distance(to), limit) &&
        BasicRaycast(HeightRaycast(from) + raised, HeightRaycast(to) + raised, layers);
}

} // namespace

Vector3 Convert2DToTopDown(Tools::Point p, float height) { return p.empty() ? Vector3{} : p.ToScene(height); }

Vector3 HeightRaycast(Tools::Point p) { return ScenePaths::Pathfinder().Nearest(Convert2DToTopDown(p)); }

Vector3 HeightRaycast(Tools::Point p, Tools::Point origin) {
    // For an empty `p` the height is dropped too, and the result is the scene's origin.
    return Convert2DToTopDown(p, HeightRaycast(origin).y);
}

bool BasicRaycast(Vector3 a, Vector3 b, Engine::LayerMask layers) {
    // Equal points have no direction to normalise, so they count as visible before a ray is made.
    return a == b || !Engine::Physics::Raycast({a, (b - a).Normalized()}, a.Distance(b), layers);
}

bool IsTargetVisible(
    const Data::GameInstance& seer, const Data::GameInstance& target, Engine::LayerMask layers, float limit) {
    return (target.IsPlayer() && SeesHead(seer, target, layers, limit)) ||
        SeesPosition(seer.GetPosition(), target.GetPosition(), layers, limit);
}

} // namespace GameCore::GeomUtils
