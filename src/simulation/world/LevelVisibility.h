#pragma once

#include "reactive/cells/CellsGraph.h"
#include "reactive/cells/DerivedCell.h"
#include "simulation/world/IRaycaster.h"

#include <map>
#include <memory>
#include <utility>

namespace GameCore::Common::Game {

/// What blocks each player's view of the other players and of the map objects. A ray is cast only for a cell
/// that somebody reads, and only after the pair's distance has changed.
class LevelVisibility {
public:
    /// Shared by the process, and cleared when a level is disposed. The client replaces it with its own.
    static inline std::shared_ptr<IRaycaster> Raycaster;

    /// The ray caster becomes the shared one, unless there is one already.
    LevelVisibility(LevelDistances& levelDistances, std::shared_ptr<IRaycaster> raycaster);

    /// Throws unless the seer is a player, and the target another one or a map object.
    std::shared_ptr<ICell<VisibilityBlock>>
    GetVisibilityCell(const GameInstance& seer, const GameInstance& target);

    /// Casts a ray now.
    static VisibilityBlock
    GetVisibility(const GameInstance& seer, const GameInstance& target, float distance, bool useRefs);

    /// Returns `None` for anything but one layer.
    static VisibilityBlock PhysicsLayersToVisibilityBlock(PhysicsLayers layer);

    void Dispose();

private:
    std::shared_ptr<ICell<VisibilityBlock>> Watch(const PlayerObject& seer, const GameInstance& target);

    LevelDistances& distances;
    CellsGraph graph;
    std::map<std::pair<std::int16_t, std::int16_t>, DerivedCell<VisibilityBlock>> cells; ///< by instance ids
};

} // namespace GameCore::Common::Game
