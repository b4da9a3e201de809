#pragma once

#include "reactive/cells/CellsGraph.h"
#include "simulation/fwd.h"
#include "simulation/gameplay/abilities/LazyCell.h"
#include "tools/geometry/Point.h"

namespace GameCore::Common::Game::Abilities {

/// Whether and how one ability can be used on one target, as cells for the ability set, the bots and the HUD.
class IAbilityTargetStatus {
public:
    virtual ~IAbilityTargetStatus() = default;

    virtual CellsGraph& UpdateGraph() = 0;
    virtual BaseAbility* Ability() const = 0;
    virtual GameInstance* Target() const = 0;
    /// The target's position while the carrier uses an ability; `Point::Empty` otherwise.
    virtual const SharedCell<Point>& AbilityPoint() = 0;

    virtual const SharedCell<bool>& CanTrigger() = 0;
    virtual const SharedCell<bool>& CanGetCloserAndTrigger() = 0;

    // The HUD's button over the target.
    virtual const SharedCell<bool>& StatusObjectHasToBeShown() = 0;
    virtual const SharedCell<bool>& StatusObjectHasToBeColored() = 0;
    virtual const SharedCell<bool>& StatusObjectHasToShowText() = 0;
    virtual const SharedCell<float>& Progress() = 0;

    virtual const SharedCell<float>& DistanceToTarget() = 0;
    virtual const SharedCell<bool>& IsTargetWithinAvailableRange() = 0;
    virtual const SharedCell<bool>& IsTargetWithinReachableRange() = 0;
    virtual const SharedCell<bool>& IsTargetValid() = 0;
    virtual const SharedCell<bool>& IsDone() = 0;
    virtual const SharedCell<bool>& IsTargetVisiblilityValid() = 0;

    /// While these are true, the target counts as valid, and as within range. Items drive them.
    virtual Cell<bool>& TargetValidation() = 0;
    virtual Cell<bool>& AvailableDistanceValidation() = 0;

    virtual void Dispose() = 0;
};

} // namespace GameCore::Common::Game::Abilities
