/*
 * Derives what blocks a view from the distance cells, in a graph made from theirs.
 * GetVisibilityCell checks the pair and caches, Watch wires the sources, and GetVisibility does
 * the ray cast. Results are flags, so the causes found by separate sources are joined with a
 * bitwise or.
 */
#include "simulation/world/LevelVisibility.h"

#include "config/CharacterData.h"
#include "engine/core/text/Format.h"
#include "reactive/operators/InGraph.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/LevelDistances.h"

#include <bit>

namespace GameCore::Common::Game {

LevelVisibility::LevelVisibility(LevelDistances& levelDistances, std::shared_ptr<IRaycaster> raycaster)
    : distances(levelDistances), graph(levelDistances.UpdateGraph) {
    if (!Raycaster) Raycaster = std::move(raycaster);
}

std::shared_ptr<ICell<VisibilityBlock>>
LevelVisibility::GetVisibilityCell(const GameInstance& seer, const GameInstance& target) {
    // The casts here and in Watch are static and rely on this check.
    if (!seer.IsPlayer() || &seer == &target || !(target.IsPlayer() || target.IsMapObject())) {
        throw std::logic_error(Engine::Format(
            "LevelVisibility: no visibility cell for seer [{0}] and target [{1}]",
            seer.instanceId,
            target.instanceId));
    }
    // Unlike a distance, a view has a direction: (3, 7) and (7, 3) are two cells, as the range is
    // the seer's own. A new entry starts empty and is filled by Watch.
    DerivedCell<VisibilityBlock>& cell = cells[{seer.instanceId, target.instanceId}];
    if (!cell) cell = Watch(static_cast<const PlayerObject&>(seer), target);
    return cell;
}

std::shared_ptr<ICell<VisibilityBlock>>
LevelVisibility::Watch(const PlayerObject& seer, const GameInstance& target) {
    // The range is read once, when the cell is made, while both objects are held by reference and
    // must outlive the cell. With a range of 10, a distance of 12 costs no ray, and exactly 10
    // still casts one.
    const auto look = [&seer, &target, range = seer.data().visionDistance()](float distance) {
        return distance > range ? VisibilityBlock::OutOfRange : GetVisibility(seer, target, range, false);
    };
    const auto distance = distances.GetDistanceCell(seer, target);
    if (!target.IsPlayer()) return MapInGraph(distance, graph, look);

    const auto invisibility = static_cast<const PlayerObject&>(target).playerProperties->invisibility();
    // Invisibility is added to whatever else blocks the view: an invisible target out of range
    // gives 64 | 128 = 192.
    return MergeInGraph(distance, graph, invisibility, [look](float d, bool isInvisible) {
        return look(d) | (isInvisible ? VisibilityBlock::Invisibility : VisibilityBlock::None);
    });
}

VisibilityBlock LevelVisibility::GetVisibility(
    const GameInstance& seer, const GameInstance& target, float distance, bool useRefs) {
    // Null once any level of the process has been disposed.
    return Raycaster ? Raycaster->Raycast(seer, target, distance, useRefs) : VisibilityBlock::None;
}

VisibilityBlock LevelVisibility::PhysicsLayersToVisibilityBlock(PhysicsLayers layer) {
    // Each layer has the value of the flag of its name.
    const auto bits = static_cast<unsigned>(layer);
    // Combined layers such as 3 have two bits and zero has none, so both give None. 64 is a single
    // bit but lies above the last layer, and without the second test it would turn into
    // OutOfRange.
    const bool isLayer = std::has_single_bit(bits) && layer <= PhysicsLayers::ThorwableBlock;
    return isLayer ? static_cast<VisibilityBlock>(bits) : VisibilityBlock::None;
}

void LevelVisibility::Dispose() {
    graph.Dispose();
    cells.clear();
}

} // namespace GameCore::Common::Game
