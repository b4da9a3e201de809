#pragma once

#include "simulation/world/VisibilityBlock.h"

namespace GameCore::Common::Game {

/// The one way in which a match asks the scene's physics.
class IRaycaster {
public:
    virtual ~IRaycaster() = default;

    /// Returns all that blocks the line within the distance. With `useRefs` the line runs between the views
    /// of the objects, otherwise between their positions in the level.
    virtual VisibilityBlock
    Raycast(const GameInstance& seer, const GameInstance& target, float distance, bool useRefs) = 0;
};

} // namespace GameCore::Common::Game
