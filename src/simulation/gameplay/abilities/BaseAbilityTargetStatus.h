#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/gameplay/abilities/IAbilityTargetStatus.h"
#include "simulation/world/VisibilityBlock.h"

#include <string>

namespace GameCore::Common::Game::Abilities {

/// The checks that all abilities share. A subclass replaces those `Check_` functions in which its ability
/// differs; each is called once, when its cell is first read.
class BaseAbilityTargetStatus : public IAbilityTargetStatus {
public:
    BaseAbilityTargetStatus(BaseAbility& owner, GameInstance* targetObject, CellsGraph& parentGraph);

    CellsGraph& UpdateGraph() final { return graph; }
    /// Notifies the graph listeners of this status's cells, ahead of the next pass.
    void Update() { graph.Update(); }
    std::string ToString() { return CanTrigger()->value() ? "can trigger" : "cant trigger"; }
    BaseAbility* Ability() const final { return ability; }
    GameInstance* Target() const final { return target; }
    const SharedCell<Point>& AbilityPoint() final;

    const SharedCell<bool>& CanTrigger() final;
    const SharedCell<bool>& CanGetCloserAndTrigger() final;

    const SharedCell<bool>& StatusObjectHasToBeShown() final;
    const SharedCell<bool>& StatusObjectHasToBeColored() final;
    const SharedCell<bool>& StatusObjectHasToShowText() final;
    const SharedCell<float>& Progress() final;

    const SharedCell<float>& DistanceToTarget() final;
    const SharedCell<bool>& IsTargetWithinAvailableRange() final;
    const SharedCell<bool>& IsTargetWithinReachableRange() final;
    const SharedCell<bool>& IsTargetValid() final;
    const SharedCell<bool>& IsDone() final;
    const SharedCell<bool>& IsTargetVisiblilityValid() final;

    Cell<bool>& TargetValidation() final { return targetValidation; }
    Cell<bool>& AvailableDistanceValidation() final { return availableDistanceValidation; }

    void Dispose() override { graph.Dispose(); }

protected:
    virtual SharedCell<bool> Check_CanTrigger();
    virtual SharedCell<bool> Check_CanComeAndTrigger();
    virtual SharedCell<bool> Check_IsTargetValid();
    virtual SharedCell<bool> Check_IsTargetWithinAvailableRange();
    virtual SharedCell<bool> Check_IsDone();
    virtual SharedCell<float> Check_Progress();
    virtual SharedCell<bool> Check_StatusObjectHasToBeShown();
    /// What must not stand between the carrier and the target.
    virtual VisibilityBlock blockedBy() const { return VisibilityBlock::AbilityBlock; }

    PlayerObject& carrier() const;

private:
    SharedCell<Point> Check_AbilityPoint();
    SharedCell<bool> Check_StatusObjectHasToShowText();
    SharedCell<bool> Check_IsTargetWithinReachableRange();
    SharedCell<bool> Check_IsTargetVisible();
    SharedCell<float> Check_DistanceToTarget();
    SharedCell<float> DistanceToPlayer(const PlayerObject& other);
    SharedCell<bool> ValidOrOverridden();
    SharedCell<bool> WithinRangeOrOverridden();

    BaseAbility* const ability;
    GameInstance* const target;
    CellsGraph graph;
    Cell<bool> targetValidation, availableDistanceValidation;

    LazyCell<bool> canTrigger, canComeAndTrigger, isShown, showsText;
    LazyCell<bool> isInRange, isReachable, isValid, isVisible, isDone;
    LazyCell<float> progress, distanceToTarget;
    LazyCell<Point> abilityPoint;
};

/// The base of the statuses of an ability whose targets are all of one class.
template <class TTarget>
class TargetStatusOf : public BaseAbilityTargetStatus {
public:
    using BaseAbilityTargetStatus::BaseAbilityTargetStatus;

protected:
    TTarget& object() const { return static_cast<TTarget&>(*Target()); }
};

} // namespace GameCore::Common::Game::Abilities
