/*
 * Takes a use through the states in which it waits on the host, by writing the owning set's cells
 * and sending on its streams. A request makes the ability current at once, in the state
 * WaitingForServerApproval. When a repeatable cycle is over, the use is cancelled, asked for again
 * at once, or put into Repeating while a coroutine counts down the cooldown and then asks.
 */
#include "simulation/gameplay/abilities/AbilityUseExchange.h"

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

bool AbilityUseExchange::MayAskFor(
    const BaseAbility* ability, const GameInstance* target, const GameInstance* source) const {
    const BaseAbility* const current = set.CurrentAbility.value();
    const AbilityStates state = set.CurrentAbilityState.value();
    // While a use is Repeating nothing else may be asked for, even if that use could be
    // interrupted.
    if (current && (state == AbilityStates::Repeating || !PlayerAbilities::IsInterruptible(current, state)))
        return false;
    // Input that repeats the current ability, target and source asks for nothing; a change in one
    // of the three is enough.
    return ability != current || target != set.CurrentAbilityTarget.value() ||
        source != set.CurrentAbilitySource.value();
}

void AbilityUseExchange::OnAbilityStartsWaitingForServerApproval(
    BaseAbility* ability, GameInstance* target, GameInstance* source) {
    if (!set.running) return;
    set.InterruptFor(ability, target);
    set.MakeCurrent(ability, target, AbilityStates::WaitingForServerApproval);
    set.CurrentAbilitySource.value(source);
    set.AbilityStartedWaitingForServerApproval.Send(ability, target, source);
}

void AbilityUseExchange::OnAbilityStartWaitingForHitResult(BaseAbility* ability, GameInstance* target) {
    set.CurrentAbilityState.value(AbilityStates::WaitingForHitResult);
    set.AbilityStartedWaitingForHitResult.Send(ability, target);
}

void AbilityUseExchange::OnRepeatableAbilityProccessingEnded(
    BaseAbility* ability, GameInstance* target, float cooldown) {
    // The flag picks the stream that reports the end: false goes to cancelStream, true to
    // canceledByPlayer.
    if (!set.running) return ability->Cancel(false);
    if (set.cancelWhenPossible.value()) return ability->Cancel(true);
    if (cooldown <= 0) return OnAbilityStartsWaitingForServerApproval(ability, target, nullptr);

    set.AbilityStartedRepeating.Send(ability, target);
    set.CurrentAbilityState.value(AbilityStates::Repeating);
    set.Player->level->scheduler
        .StartCoroutine(WaitForCooldownAndResendAbilityInput(ability, target, cooldown))
        ->AddTo(whileRepeating);
}

Engine::Routine AbilityUseExchange::WaitForCooldownAndResendAbilityInput(
    BaseAbility* ability, GameInstance* target, float cooldown) {
    // A cooldown of 0.05 with ticks of 0.02 waits for three updates, with 0.05, 0.03 and 0.01
    // left.
    for (float left = cooldown; left > 0; left -= set.Player->level->timer.deltaTime()) {
        if (set.cancelWhenPossible.value()) co_return ability->Cancel(true);
        co_yield set.Player->level->scheduler.WaitUpdate();
    }
    OnAbilityStartsWaitingForServerApproval(ability, target, nullptr);
}

} // namespace GameCore::Common::Game::Abilities
