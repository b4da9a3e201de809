/*
 * Marks the path-graph area around a collider as unwalkable and later walkable again, keeping the
 * enlarged bounds so that both calls cover the same area.
 */
#include "app/match/objects/BlockedArea.h"

#include "app/match/scene/ScenePaths.h"
#include "engine/pathfinding/GridPathfinder.h"
#include "engine/scene/physics/Collider.h"

namespace GameCore {

void BlockedArea::Block(const Engine::Collider& collider) {
    constexpr float Enlargement = 0.3f;
    area = collider.bounds().Expanded(Enlargement);
    ScenePaths::Pathfinder().graph().SetWalkable(*area, false);
}

void BlockedArea::Free() const {
    if (area) ScenePaths::Pathfinder().graph().SetWalkable(*area, true);
}

} // namespace GameCore
