/*
 * Drives a bot to use one ability on the target that the ability itself reports as available.
 * PrepareInner picks the target and gives the first movement order, Process repeats that order on
 * a countdown, and Clear drops the target and cancels the use. Subclasses can replace the end
 * condition with CanKeepUsing and IsTargetValid.
 */
#include "simulation/gameplay/ai/actions/AI_AbilityPath.h"

#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/movement/PlayerMovement.h"

#include <stdexcept>

namespace GameCore::Common::Game::AI::Actions {

void AI_AbilityPathBase::Process() {
    // A period of 0 leaves before the target check too, so such an action gives its order only
    // once, in PrepareInner.
    if (repathTime <= 0) return;
    repathCountdown -= deltaTime();
    if (!currentTarget || currentTarget->GetPosition().empty()) {
        controller.DestroyAction(true);
    } else if (repathCountdown <= 0) {
        NextAbility(*currentTarget);
    }
}

bool AI_AbilityPathBase::finished() {
    if (player.playerAbilities->PreviousAbility.value() == &ability) return false; // resumed after an item
    // The ability must still offer the very same target: a switch to another one ends the action
    // even if the old one is in sight.
    return !currentTarget || currentTarget != GetTarget() || !IsSeen(*currentTarget);
}

GameInstance* AI_AbilityPathBase::GetTarget() {
    const auto* const status = ability.AvailableTargetStatus()->value();
    return status ? status->Target() : nullptr;
}

void AI_AbilityPathBase::PrepareInner() {
    currentTarget = GetTarget();
    if (currentTarget) NextAbility(*currentTarget);
}

void AI_AbilityPathBase::NextAbility(GameInstance& target) {
    repathCountdown = repathTime;
    const Abilities::PlayerAbilities& abilities = *player.playerAbilities;
    // An order for a use that is past its moving stage on this same target is skipped, but the
    // countdown has already been reset. With a period of 2, the next try comes 2 seconds later.
    const bool isUnderWay = abilities.CurrentAbility.value() == &ability &&
        abilities.CurrentAbilityTarget.value() == &target &&
        IsPastMoving(abilities.CurrentAbilityState.value());
    if (!isUnderWay) movement().Input(ability, target);
}

void AI_AbilityPathBase::Clear() {
    currentTarget = nullptr;
    if (auto* const current = player.playerAbilities->CurrentAbility.value()) current->Cancel(true);
}

bool AI_AbilityPathBase::CanKeepUsing() const {
    auto* const status = currentTarget ? ability.GetAbilityTargetStatus(currentTarget) : nullptr;
    return status && !status->IsDone()->value() && status->IsTargetWithinAvailableRange()->value() &&
        status->IsTargetVisiblilityValid()->value() && ability.UseAllowedOrCurrent()->value() &&
        ability.IsCarrierInValidState()->value() && ability.IsActive()->value() &&
        !ability.IsSilent()->value();
}

bool AI_AbilityPathBase::IsTargetValid() const {
    // Reads the status without a null check, so callers test CanKeepUsing first, which is false
    // for a null target or a missing status.
    return ability.GetAbilityTargetStatus(currentTarget)->IsTargetValid()->value();
}

Abilities::BaseAbility& AI_AbilityPathBase::Required(Abilities::BaseAbility* found) {
    if (!found) throw std::runtime_error("a bot action needs an ability that the bot doesn't have");
    return *found;
}

} // namespace GameCore::Common::Game::AI::Actions
