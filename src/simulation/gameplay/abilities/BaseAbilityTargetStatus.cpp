/*
 * Builds the cells that tell how an ability stands to one target: how far it is, whether it is
 * valid and visible, whether the ability can trigger on it and what its status object shows. The
 * accessors hand out cells that the matching Check functions build, and these functions use the
 * accessors again, so results are shared. Distance is the root: both ranges and the graph's own
 * update condition are derived from it. The combined checks then add the ability's conditions that
 * don't depend on a target.
 */
#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"

#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/gameplay/movement/PositionLine.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelVisibility.h"

namespace GameCore::Common::Game::Abilities {

BaseAbilityTargetStatus::BaseAbilityTargetStatus(
    BaseAbility& owner, GameInstance* targetObject, CellsGraph& parentGraph)
    : ability(&owner), target(targetObject), graph(parentGraph) {
    // A target at exactly 8 still takes part. This limit must stay above REACHABLE_DISTANCE, which
    // is 5, or targets that a player could walk up to would miss updates. The lambda holds this
    // object's address, so a status must not be copied or moved once built.
    graph.ParticipateInUpdateCondition = [this] {
        return DistanceToTarget()->value() <= BaseAbility::IGNORING_DISTANCE;
    };
}

const SharedCell<Point>& BaseAbilityTargetStatus::AbilityPoint() {
    return abilityPoint.Get(*this, &BaseAbilityTargetStatus::Check_AbilityPoint);
}

const SharedCell<bool>& BaseAbilityTargetStatus::CanTrigger() {
    return canTrigger.Get(*this, &BaseAbilityTargetStatus::Check_CanTrigger);
}

const SharedCell<bool>& BaseAbilityTargetStatus::CanGetCloserAndTrigger() {
    return canComeAndTrigger.Get(*this, &BaseAbilityTargetStatus::Check_CanComeAndTrigger);
}

const SharedCell<bool>& BaseAbilityTargetStatus::StatusObjectHasToBeShown() {
    return isShown.Get(*this, &BaseAbilityTargetStatus::Check_StatusObjectHasToBeShown);
}

const SharedCell<bool>& BaseAbilityTargetStatus::StatusObjectHasToBeColored() { return ability->IsActive(); }

const SharedCell<bool>& BaseAbilityTargetStatus::StatusObjectHasToShowText() {
    return showsText.Get(*this, &BaseAbilityTargetStatus::Check_StatusObjectHasToShowText);
}

const SharedCell<float>& BaseAbilityTargetStatus::Progress() {
    return progress.Get(*this, &BaseAbilityTargetStatus::Check_Progress);
}

const SharedCell<float>& BaseAbilityTargetStatus::DistanceToTarget() {
    return distanceToTarget.Get(*this, &BaseAbilityTargetStatus::Check_DistanceToTarget);
}

const SharedCell<bool>& BaseAbilityTargetStatus::IsTargetWithinAvailableRange() {
    return isInRange.Get(*this, &BaseAbilityTargetStatus::WithinRangeOrOverridden);
}

const SharedCell<bool>& BaseAbilityTargetStatus::IsTargetWithinReachableRange() {
    return isReachable.Get(*this, &BaseAbilityTargetStatus::Check_IsTargetWithinReachableRange);
}

const SharedCell<bool>& BaseAbilityTargetStatus::IsTargetValid() {
    return isValid.Get(*this, &BaseAbilityTargetStatus::ValidOrOverridden);
}

const SharedCell<bool>& BaseAbilityTargetStatus::IsDone() {
    return isDone.Get(*this, &BaseAbilityTargetStatus::Check_IsDone);
}

const SharedCell<bool>& BaseAbilityTargetStatus::IsTargetVisiblilityValid() {
    return isVisible.Get(*this, &BaseAbilityTargetStatus::Check_IsTargetVisible);
}

PlayerObject& BaseAbilityTargetStatus::carrier() const { return *ability->carrier; }

SharedCell<bool> BaseAbilityTargetStatus::Check_CanTrigger() {
    return AllInGraph(
        graph,
        ability->CanUseAbility(),
        IsTargetValid(),
        IsTargetWithinAvailableRange(),
        IsTargetVisiblilityValid());
}

// Asks for the fixed reachable distance in place of the ability's own range, and not for
// visibility, so passing this doesn't mean that CanTrigger will hold on arrival.
SharedCell<bool> BaseAbilityTargetStatus::Check_CanComeAndTrigger() {
    return AllInGraph(graph, ability->CanUseAbility(), IsTargetValid(), IsTargetWithinReachableRange());
}

SharedCell<bool> BaseAbilityTargetStatus::Check_IsTargetValid() { return Constant(true); }

// Either side is enough: while targetValidation is true, the target counts as valid whatever the
// check says.
SharedCell<bool> BaseAbilityTargetStatus::ValidOrOverridden() {
    return AnyInGraph(graph, Check_IsTargetValid(), targetValidation);
}

// With this default, BaseAbility::Process completes a use only on the server, and only if
// doneOnProcessEnded is true.
SharedCell<bool> BaseAbilityTargetStatus::Check_IsDone() { return Constant(false); }

SharedCell<float> BaseAbilityTargetStatus::Check_Progress() { return ability->GetProgressCell(target); }

SharedCell<bool> BaseAbilityTargetStatus::Check_IsTargetWithinAvailableRange() {
    // The range is read once, when the cell is built, so a later change of range() has no effect.
    // The limit itself is in range: 0.5 passes for a range of 0.5.
    return Map(DistanceToTarget(), [range = ability->range()](float distance) { return distance <= range; });
}

// Works like the override of validity, but only for the ability's own range; the reachable range
// has no override.
SharedCell<bool> BaseAbilityTargetStatus::WithinRangeOrOverridden() {
    return AnyInGraph(graph, Check_IsTargetWithinAvailableRange(), availableDistanceValidation);
}

SharedCell<bool> BaseAbilityTargetStatus::Check_IsTargetWithinReachableRange() {
    return MapInGraph(DistanceToTarget(), graph, [](float distance) {
        return distance <= BaseAbility::REACHABLE_DISTANCE;
    });
}

SharedCell<bool> BaseAbilityTargetStatus::Check_IsTargetVisible() {
    // A carrier that targets itself needs no look at the level's visibility.
    if (target == &carrier()) return Constant(true);
    const auto blocks = ability->level()->levelVisibility->GetVisibilityCell(carrier(), *target);
    return MapInGraph(
        blocks, graph, [mask = blockedBy()](VisibilityBlock code) { return !IsBlocked(code, mask); });
}

SharedCell<float> BaseAbilityTargetStatus::Check_DistanceToTarget() {
    // The cast below relies on IsPlayer. The carrier as its own target is not measured as another
    // player and goes on to the plain positions.
    if (target->IsPlayer() && target != &carrier())
        return DistanceToPlayer(static_cast<const PlayerObject&>(*target));

    static constexpr float rectDistance = 3; // from farther away, the outline makes no difference
    // The outline is taken once, when the cell is built, while both positions are followed; it
    // therefore suits targets that stay in place.
    const auto rect = ability->measureRangeToRect() ? target->Rect() : std::nullopt;
    return MergeInGraph(carrier().position, graph, target->Position(), [rect](Point from, Point to) {
        const float distance = from.Distance(to);
        // A target whose position is 2.5 away and whose nearest edge is 1 away gives 1. At 3.2 the
        // position counts, as it does at any distance without an outline.
        return rect && distance <= rectDistance ? from.Distance(rect->GetNearestEdgePoint(from)) : distance;
    });
}

SharedCell<float> BaseAbilityTargetStatus::DistanceToPlayer(const PlayerObject& other) {
    const PlayerMovement& movement = *carrier().playerMovement;
    // Only the server has position lines. They make up for the lag with which a client sees the others.
    if (const PositionLine* line = movement.GetPosLineForPlayer(other)) {
        return MergeInGraph(carrier().position, graph, *line, [](Point from, const PositionLine* to) {
            return to->GetDistanceTo(from);
        });
    }
    return MergeInGraph(
        movement.localPosition(), graph, other.playerMovement->localPosition(), [](Point from, Point to) {
            return from.Distance(to);
        });
}

SharedCell<bool> BaseAbilityTargetStatus::Check_StatusObjectHasToBeShown() {
    // With showWhenDisabled, an invalid target or an inactive ability doesn't hide the object, but
    // all conditions below still apply. Cooldown is not among them, so the object stays visible
    // while the ability recovers.
    const auto isOffered =
        ability->showWhenDisabled() ? Constant(true) : MergeAllTrue(IsTargetValid(), ability->IsActive());
    return AllInGraph(
        graph,
        isOffered,
        IsTargetWithinReachableRange(),
        Not(IsDone()),
        IsTargetVisiblilityValid(),
        ability->IsCarrierInValidState(),
        Not(ability->IsSilent()));
}

// IsPastMoving goes by the order of the enumerators: the text appears from
// WaitingForServerApproval on, but not during the walk. A new state must be placed in the enum
// with that in mind.
SharedCell<bool> BaseAbilityTargetStatus::Check_StatusObjectHasToShowText() {
    const PlayerAbilities& abilities = *carrier().playerAbilities;
    return AllInGraph(
        graph,
        StatusObjectHasToBeShown(),
        Map(abilities.CurrentAbilityState, IsPastMoving),
        Is(abilities.CurrentAbility, ability));
}

// Gives Point::Empty while no use has got past the walk, and at all times when the carrier is its
// own target. Otherwise it follows the target's position.
SharedCell<Point> BaseAbilityTargetStatus::Check_AbilityPoint() {
    const auto pointInUse = [isSelf = target == &carrier()](AbilityStates state, Point position) {
        return IsPastMoving(state) && !isSelf ? position : Point::Empty;
    };
    return Merge(carrier().playerAbilities->CurrentAbilityState, target->Position(), pointInUse);
}

} // namespace GameCore::Common::Game::Abilities
