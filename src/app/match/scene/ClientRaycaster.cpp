/*
 * Combines one visibility test per configured pair of layers into a set of blockers.
 */
#include "app/match/scene/ClientRaycaster.h"

#include "app/match/scene/GeomUtils.h"
#include "simulation/world/LevelVisibility.h"

namespace GameCore {

Common::Game::VisibilityBlock ClientRaycaster::Raycast(
    const Data::GameInstance& seer, const Data::GameInstance& target, float distance, bool) {
    using namespace Common::Game;
    auto blockers = VisibilityBlock::None;
    for (const LayerPair& pair : LayersMasks) {
        // Beyond a positive distance the test fails for each pair, so all configured kinds are
        // reported.
        if (!GeomUtils::IsTargetVisible(seer, target, pair.LayerMask, distance))
            blockers = blockers | LevelVisibility::PhysicsLayersToVisibilityBlock(pair.PhysicsLayer);
    }
    return blockers;
}

} // namespace GameCore
