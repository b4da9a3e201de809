/*
 * Turns the host's events into changes of one player's ability set. A use event is resolved from
 * ids to objects, checked and logged; then it either approves the request that the local player is
 * waiting on or is shown directly, and both ways end in Trigger. A refusal sends the same request
 * again until the resends run out. End and hit result events act only on an ability that has been
 * triggered. The state lives in the set's cells, apart from the resend counter, which an approval
 * or giving up sets back to zero.
 */
#include "simulation/gameplay/abilities/AbilityEventReceiver.h"

#include "engine/core/text/Format.h"
#include "simulation/events/GameEvents.h"
#include "simulation/gameplay/abilities/AbilityLog.h"
#include "simulation/gameplay/abilities/AbilityUseExchange.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/BaseHit.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

bool AbilityEventReceiver::IsListening() const { return set.running && !set.IsServer(); }

bool AbilityEventReceiver::IsWaitingForApproval() const {
    return set.CurrentAbilityState.value() == AbilityStates::WaitingForServerApproval;
}

// The comparison relies on the order of AbilityStates: states before Using count as not triggered,
// so a change of that order changes what this returns.
BaseAbility* AbilityEventReceiver::Triggered() const {
    return set.CurrentAbilityState.value() >= AbilityStates::Using ? set.CurrentAbility.value() : nullptr;
}

void AbilityEventReceiver::ApplyUseAbilityEvent(const ::GameCore::Multiplayer::UseAbilityEvent& event) {
    if (!IsListening()) return;
    const Level& level = *set.Player->level;
    const Use use{
        set.GetAbilityById(event.abilityId.value()),
        level.GetTarget(event.targetId.value()),
        level.GetTarget(event.sourceId.value())};
    // The null check comes first because an unknown ability id gives null. The target isn't tested
    // here for null; the ability's own status check decides about it.
    const bool fits = use.ability && use.ability->GetAbilityTargetStatus(use.target) &&
        IsSourceOf(*use.ability, use.source);
    // Logged before the return, so that skipped events show up too.
    AbilityLog::Message(
        *set.Player, fits ? "Receive UseAbilityEvent" : "Skip UseAbilityEvent", use.ability, use.target);
    if (!fits) return;
    // Only a local player's event with reconnect 0 is an answer to a request. With reconnect 1
    // nothing is waiting for approval, so the use is shown like that of another player.
    set.IsLocal() && event.reconnect.value() == 0 ? ApplyApproval(use) : Show(use);
}

void AbilityEventReceiver::ApplyApproval(const Use& use) {
    set.log->Invoke("ApplyValidationResult, valid");
    // Both ability and target must match, or a late answer to an earlier request would start the
    // present one.
    const bool wasAskedFor =
        use.ability == set.CurrentAbility.value() && use.target == set.CurrentAbilityTarget.value();
    if (!IsWaitingForApproval() || !wasAskedFor) return;
    resendsOnFailedValidation = 0;
    Trigger(use);
}

void AbilityEventReceiver::Show(const Use& use) {
    BaseAbility* const shown = Triggered();
    // A repeated event for the ability already shown must not start it again.
    if (shown == use.ability) return;
    if (shown) shown->Cancel(false); // its routines would go on, and end the new use with their own
    if (auto* const itemAbility = dynamic_cast<BaseItemAbility*>(use.ability)) {
        // Set before Trigger, so that the item ability already knows its item when it starts.
        itemAbility->ItemSource.value(ItemOf(use.source));
    }
    Trigger(use);
}

void AbilityEventReceiver::Trigger(const Use& use) {
    set.CurrentAbilitySource.value(use.source);
    use.ability->CurrentSource = use.source;
    use.ability->Trigger(use.target);
}

void AbilityEventReceiver::ApplyRefusal() {
    if (!IsListening() || !IsWaitingForApproval()) return;
    set.log->Invoke("ApplyValidationResult, invalid");
    set.log->Invoke("OnAbilityFailedValidation");
    // The counter is compared before it grows: refusals one to three each lead to a resend, and
    // the fourth gives up.
    if (resendsOnFailedValidation == MAX_RESENDS_ON_FAILED_VALIDATION) return GiveUp();

    // The use is copied first because the next call clears the cells it is read from.
    const Use use{
        set.CurrentAbility.value(), set.CurrentAbilityTarget.value(), set.CurrentAbilitySource.value()};
    set.ClearCurrentAbility();
    ++resendsOnFailedValidation;
    set.exchange->OnAbilityStartsWaitingForServerApproval(use.ability, use.target, use.source);
}

void AbilityEventReceiver::GiveUp() {
    resendsOnFailedValidation = 0;
    // Listeners get the failed ability and target, so this has to come before the clearing.
    set.AbilityFailedValidation.Send(set.CurrentAbility.value(), set.CurrentAbilityTarget.value());
    set.ClearCurrentAbility();
    set.TryReturnToPreviousAbility();
}

void AbilityEventReceiver::ApplyEndAbilityEvent(const ::GameCore::Multiplayer::EndAbilityEvent& event) {
    BaseAbility* const current = Triggered();
    if (!IsListening() || !current) return;
    // A late end of the local player's previous ability must not stop the one that has started
    // since.
    if (set.IsLocal() && current->ability.id != event.abilityId.value()) return;

    // A completed item ability ends by itself, and so does the local player's hit.
    const bool endsByItself =
        dynamic_cast<BaseItemAbility*>(current) || (set.IsLocal() && dynamic_cast<BaseHit*>(current));
    if (!event.isDone.value()) {
        current->Cancel(false);
    } else if (!endsByItself) {
        current->ForceDone();
    }
    // For a remote player this event closes the use in each case, including a completed item
    // ability that wasn't forced to be done.
    if (set.IsRemote()) set.ClearCurrentAbility();
}

void AbilityEventReceiver::ApplyHitResultEvent(const ::GameCore::Multiplayer::HitResultEvent& event) {
    // The byte comes from a message and may exceed the last enumerator; 4, for instance, is
    // dropped here.
    if (!IsListening() || event.HitResultType() > HitResultTypes::MissDodge) return;
    BaseAbility* const ability = set.GetAbilityById(event.abilityId.value());
    AbilityLog::Message(
        *set.Player,
        Engine::Format("Receive HitResultEvent, {0}", int{event.hitResult.value()}),
        ability,
        set.Player->level->GetTarget(event.targetId.value()));
    // The target id only serves the log; whether the result applies depends on the ability being
    // the triggered one.
    if (!ability || ability != Triggered()) return;
    set.CurrentAbilityState.value(AbilityStates::ApplyingHitResult);
    ability->ApplyHitResult(event.HitResultType());
}

} // namespace GameCore::Common::Game::Abilities
