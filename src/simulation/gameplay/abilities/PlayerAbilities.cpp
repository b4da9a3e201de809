/*
 * Drives one player's ability use through the CurrentAbility cells: walking to the target,
 * triggering, and ending. Orders come in through StartMovingToUsePosition, or from the periodic
 * scan through StartAbilityImmediately. The local player of a remote host then goes through the
 * exchange for approval, while bots and the hosting player trigger the ability directly. The
 * ability's own streams call back into the OnAbility handlers, which update the cells and pass the
 * event on to the set's listeners. Endings go through ClearCurrentAbility, and after a done or
 * cancelled use Resume picks up an interrupted or parked one.
 */
#include "simulation/gameplay/abilities/PlayerAbilities.h"

#include "config/CharacterData.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/AbilityEventReceiver.h"
#include "simulation/gameplay/abilities/AbilityLog.h"
#include "simulation/gameplay/abilities/AbilityUseExchange.h"
#include "simulation/gameplay/abilities/RemoteWalk.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

#include <utility>

namespace GameCore::Common::Game::Abilities {

namespace {

// Null gives false, because a dynamic_cast of a null pointer yields null; RequestCancel relies on
// this when nothing is current.
bool IsProgressAbility(const BaseAbility* ability) {
    return dynamic_cast<const BaseProgressAbility*>(ability) != nullptr;
}

bool IsAtAnchor(const PlayerObject& player, const GameInstance& target) {
    constexpr float precision = 0.25f;
    return target.IsPositionNearAnyAnchor(player.position.value(), precision);
}

} // namespace

// The Check_ cells are built in the initialiser list, so the cells they read must stay declared
// above them in the class.
PlayerAbilities::PlayerAbilities(PlayerObject& player, const Data::CharacterData& character)
    : AbilityList(character.role), Player(&player), AllowMovement(Check_AllowMovement()),
      AllowUseAbility(Check_AllowUseAbility()), CurrentPlayerActivity(Check_CurrentPlayerActivity()),
      log(std::make_unique<AbilityLog>(*this)), remoteWalk(std::make_unique<RemoteWalk>(player)),
      exchange(std::make_unique<AbilityUseExchange>(*this)),
      receiver(std::make_unique<AbilityEventReceiver>(*this)) {
    // Runs after the exchange has been created, because ListenTo binds some streams straight to
    // it.
    for (BaseAbility* ability : *this) ListenTo(ability);
}

PlayerAbilities::~PlayerAbilities() = default;

// Each handler is bound to its listener and to the ability, so one function serves the whole set
// and still knows which ability sent the event. The connections last until Dispose.
void PlayerAbilities::ListenTo(BaseAbility* ability) {
    const auto forward = [&](const auto& stream, auto* listener, auto handler) {
        stream.Listen(std::bind_front(handler, listener, ability)).AddTo(connections);
    };
    forward(ability->triggerStream, this, &PlayerAbilities::OnAbilityTriggered);
    forward(ability->doneStream, this, &PlayerAbilities::OnAbilityDone);
    forward(ability->cancelStream, this, &PlayerAbilities::OnAbilityCanceled);
    forward(ability->canceledByPlayer, this, &PlayerAbilities::OnAbilityCanceledByPlayer);
    forward(ability->processEnded, this, &PlayerAbilities::OnAbilityProcessEnded);

    using Exchange = AbilityUseExchange;
    forward(ability->repeatableEndedPath, exchange.get(), &Exchange::OnRepeatableAbilityProccessingEnded);
    forward(ability->startedWaitngForHitResult, exchange.get(), &Exchange::OnAbilityStartWaitingForHitResult);
}

// False only for a bot whose current ability is used standing, once its state is past moving. Any
// other player may move throughout.
SharedCell<bool> PlayerAbilities::Check_AllowMovement() const {
    return Merge(
        Player->Bot,
        CurrentAbility,
        CurrentAbilityState,
        [](bool isBot, const BaseAbility* current, AbilityStates state) {
            return !(isBot && current && current->standingUsing() && IsPastMoving(state));
        });
}

// The null test must come first, because IsInterruptible may read the ability. A remote copy is
// let through in any state, as it only follows what it is told.
SharedCell<bool> PlayerAbilities::Check_AllowUseAbility() const {
    return Merge(
        CurrentAbility,
        CurrentAbilityState,
        [player = Player](const BaseAbility* current, AbilityStates state) {
            return !current || IsInterruptible(current, state) || player->isRemote();
        });
}

// An ability that is current but not yet past moving still shows as Idle.
SharedCell<PlayerActivity> PlayerAbilities::Check_CurrentPlayerActivity() const {
    return Merge(CurrentAbility, CurrentAbilityState, [](const BaseAbility* current, AbilityStates state) {
        return current && IsPastMoving(state) ? current->activity() : PlayerActivity::Idle;
    });
}

bool PlayerAbilities::IsLocal() const { return Player->isLocal; }
bool PlayerAbilities::IsServer() const { return Player->isServer(); }
bool PlayerAbilities::IsBot() const { return Player->IsBot(); }

// The life cycle.

void PlayerAbilities::Init() {
    ForEachAbility([this](BaseAbility& ability) { ability.Activate(*Player, UpdateGraph); });
    CurrentAbilityTargetStatus
        .ListenUpdates([this](IAbilityTargetStatus* status) { FollowTargetPoint(status); })
        .AddTo(connections);
}

void PlayerAbilities::Start() {
    // Set before the scan begins, since StartAbilityImmediately refuses everything while this is
    // false. Players that aren't controlled here get the flag but no scan.
    running = true;
    if (!isControlledHere()) return;
    Player->level->scheduler.StartCoroutine(AnalizeAbilities(ABILITIES_ANALIZE_PERIOD))->AddTo(whileRunning);
}

void PlayerAbilities::Stop() {
    // Cleared before the cancel, so that StartMovingToUsePosition and StartAbilityImmediately
    // refuse a new use that the ending one sets off.
    running = false;
    whileRunning.Dispose();
    exchange->StopRepeating();
    if (BaseAbility* current = CurrentAbility.value()) current->Cancel(false);
}

void PlayerAbilities::Dispose() {
    // Makes a second call harmless. The connections are dropped before the abilities are disposed,
    // so nothing those send on their way out reaches the handlers here.
    if (std::exchange(disposed, true)) return;
    running = false;
    remoteWalk->Stop();
    exchange->StopRepeating();
    whileWalking.Dispose();
    whileRunning.Dispose();
    connections.Dispose();
    DisposeAbilities();
    UpdateGraph.Dispose();
}

Engine::Routine PlayerAbilities::AnalizeAbilities(float checkPeriod) {
    while (true) {
        // The graph is updated first, so that the statuses read below belong to this pass. With a
        // period of 0.05 there are at most about 20 passes a second; the loop has no exit and ends
        // when whileRunning is disposed.
        UpdateGraph.Update();
        for (BaseAbility* ability : *this) {
            if (ability->isAuto()) TriggerWhenAvailable(ability);
        }
        co_yield Player->level->scheduler.WaitSeconds(checkPeriod);
    }
}

// Doesn't wait for a change of the target: a use that was cancelled at once has left it as it was.
void PlayerAbilities::TriggerWhenAvailable(BaseAbility* ability) {
    const IAbilityTargetStatus* const status = ability->AvailableTargetStatus()->value();
    if (status) StartAbilityImmediately(ability, status->Target(), ability->CurrentSource);
}

// Called on each change of the current status. The null that ClearCurrentAbility writes is what
// brings the point back to Empty.
void PlayerAbilities::FollowTargetPoint(IAbilityTargetStatus* status) {
    if (status) {
        CurrentAbilityTargetPoint.SetInputCell(status->AbilityPoint());
    } else {
        CurrentAbilityTargetPoint.value(Point::Empty);
    }
}

// Walking to the target.

void PlayerAbilities::StartMovingToUsePosition(
    BaseAbility* ability, GameInstance* target, Callback onArrive, Callback moveOrder) {
    if (!running || !isControlledHere()) return;
    BaseAbility* const current = CurrentAbility.value();
    // A walk alone doesn't count as being in use, so it is replaced without a cancel.
    const bool isInUse = current && CurrentAbilityState.value() != AbilityStates::MovingToUsePosition;
    const bool isAnotherUse = ability != current || target != CurrentAbilityTarget.value();
    // An uninterruptible use wins over an order for another ability or target. For example, while
    // a non-repeatable ability is in the Using state, such an order returns here and changes
    // nothing.
    if (isInUse && isAnotherUse && !IsInterruptible(current, CurrentAbilityState.value())) return;
    log->Invoke("StartMovingToUsePosition", ability, target);

    Items::BaseItem* const item = FindItemToConsume(*ability);
    // The running use would otherwise keep working on its target.
    if (isInUse && (item || isAnotherUse)) current->Cancel(true);

    // onArrive is copied because it is needed again below; moveOrder has its last use here and is
    // moved.
    const bool isParked = item && ParkUntilConsumed(*item, {ability, target, onArrive, std::move(moveOrder)});
    // Walks now if no item is needed, or if the item was refused and the ability can start without
    // it. Otherwise onArrive is called at once; for a parked use it is kept as well, and runs
    // again when the resumed walk arrives.
    if (!item || (!isParked && ability->startsWithoutItem())) {
        Approach(ability, target, std::move(onArrive));
    } else if (onArrive) {
        onArrive();
    }
}

// Only the local player consumes an item first. Null tells StartMovingToUsePosition to walk right
// away.
Items::BaseItem* PlayerAbilities::FindItemToConsume(const BaseAbility& ability) const {
    const auto itemClass = ability.consumeItemOnUse();
    if (!IsLocal() || !itemClass || !ability.NeedItemConsumingBeforeUse()) return nullptr;
    return Player->playerItems->GetItemOfType(*itemClass);
}

bool PlayerAbilities::ParkUntilConsumed(Items::BaseItem& item, ParkedUse use) {
    ClearCurrentAbility();
    // A refused item leaves parkedUse as it was, but the current use has already been cleared. An
    // accepted one replaces an earlier parked use.
    if (!Player->playerItems->TriggerItem(&item)) return false;
    parkedUse = std::move(use);
    return true;
}

void PlayerAbilities::Approach(BaseAbility* ability, GameInstance* target, Callback onArrive) {
    // Drops the watchers of the previous walk, which would otherwise report an arrival for the new
    // one.
    whileWalking.Dispose();
    onArrivedToUseAbilityPoint = std::move(onArrive);
    // Must precede the checks below, because Arrive takes the ability and the target from these
    // cells.
    MakeCurrent(ability, target, AbilityStates::MovingToUsePosition);

    IAbilityTargetStatus& status = *ability->GetAbilityTargetStatus(target);
    const bool isInPlace = !ability->useAnchorPoint() || IsAtAnchor(*Player, *target);
    // Already in place: the use starts without StartMovingToUseAbilityPoint being sent, though
    // ArrivedToUseAbilityPoint still is.
    if (isInPlace && status.CanTrigger()->value()) return Arrive();

    // In place, only CanTrigger is left to wait for. Otherwise the player has to reach an anchor
    // first, so every change of position is examined instead.
    if (isInPlace) {
        status.CanTrigger()
            ->ListenUpdates([this](bool can) { OnCanTriggerWhileMovingToUsePoint(can); })
            .AddTo(whileWalking);
    } else {
        Player->position.ListenUpdates([this, &status] { WatchAnchors(status); }).AddTo(whileWalking);
    }
    // Sent after the watchers are set, so that a listener which moves the player at once isn't
    // missed.
    StartMovingToUseAbilityPoint.Send(ability, target);
}

// Away from the anchors nothing happens and the walk goes on. At an anchor the matter is decided:
// either the use starts, or it is given up, and a bot loses the action that led it here.
void PlayerAbilities::WatchAnchors(IAbilityTargetStatus& status) {
    if (!IsAtAnchor(*Player, *status.Target())) return;
    if (status.CanTrigger()->value()) return OnCanTriggerWhileMovingToUsePoint(true);
    if (IsBot()) Player->playerAI->DestroyAction(true);
    ClearCurrentAbility();
}

// False is only logged, and the walk continues.
void PlayerAbilities::OnCanTriggerWhileMovingToUsePoint(bool canTrigger) {
    log->Invoke(
        canTrigger ? "OnCanTriggerWhileMovingToUsePoint, can" : "OnCanTriggerWhileMovingToUsePoint, cant");
    // A delivery that is running still reaches the watcher of a walk that has just ended.
    if (canTrigger && CurrentAbilityState.value() == AbilityStates::MovingToUsePosition) Arrive();
}

void PlayerAbilities::Arrive() {
    // Both are read up front, because the callback and the listeners below may change the cells.
    BaseAbility* const ability = CurrentAbility.value();
    GameInstance* const target = CurrentAbilityTarget.value();
    whileWalking.Dispose();
    // The callback is taken out of the member before it is called, so it runs once, and one stored
    // by a new order during the call isn't lost.
    if (const Callback onArrive = std::exchange(onArrivedToUseAbilityPoint, nullptr)) onArrive();
    ArrivedToUseAbilityPoint.Send(ability, target);
    StartUse(ability, target);
}

void PlayerAbilities::CancelMovingToUsePosition() {
    if (!running || !isControlledHere()) return;
    log->Invoke("CancelMovingToUsePosition");
    // Sent before clearing, which would leave null in both cells.
    if (isOnlineLocal()) AbilityCanceled.Send(CurrentAbility.value(), CurrentAbilityTarget.value());
    ClearCurrentAbility();
}

// Starting a use.

void PlayerAbilities::StartUse(BaseAbility* ability, GameInstance* target) {
    if (isOnlineLocal()) {
        exchange->OnAbilityStartsWaitingForServerApproval(ability, target, nullptr);
    } else {
        ability->Trigger(target);
    }
}

// Skips the walk. Bots and the hosting player trigger now, and the local player of a remote host
// asks the server if the exchange permits it. For anyone else the call does nothing.
void PlayerAbilities::StartAbilityImmediately(
    BaseAbility* ability, GameInstance* target, GameInstance* source) {
    if (!running) return;
    if (IsBot() || IsOfflineLocal()) {
        // Set before the trigger, so the ability already has its source when it runs.
        ability->CurrentSource = source;
        ability->Trigger(target);
        if (Items::BaseItem* item = ItemOf(source)) item->Trigger();
    } else if (IsLocal() && exchange->MayAskFor(ability, target, source)) {
        log->Invoke("StartAbilityImmediately", ability, target, source);
        ability->CurrentSource = source;
        exchange->OnAbilityStartsWaitingForServerApproval(ability, target, source);
    }
}

void PlayerAbilities::OnAbilityTriggered(BaseAbility* ability, GameInstance* target, GameInstance* source) {
    if (!running) {
        if (!IsRemote()) ability->Cancel(false);
        return;
    }
    // Must run while the cells still describe the old use; MakeCurrent overwrites them.
    if (isControlledHere()) InterruptFor(ability, target);
    whileWalking.Dispose();
    MakeCurrent(ability, target, AbilityStates::Using);
    if (!IsLocal() && (IsBot() || IsRemote()) && ability->standingUsing()) remoteWalk->Start();

    // Three triggers in a row send AbilityTriggered once and AbilityTriggeredWhileRepeating twice,
    // until ClearCurrentAbility or ResetFirstTrigger raises the flag again. For a remote copy the
    // test stops at IsRemote, so each trigger is sent as AbilityTriggered and the flag stays
    // untouched.
    if (IsRemote() || std::exchange(firstTrigger, false)) {
        AbilityTriggered.Send(ability, target, source);
    } else {
        AbilityTriggeredWhileRepeating.Send(ability, target);
    }
}

// The ability is read only in the Using state, so null is acceptable in the others. A use that is
// still waiting for an answer isn't interruptible.
bool PlayerAbilities::IsInterruptible(const BaseAbility* current, AbilityStates state) {
    return state == AbilityStates::MovingToUsePosition || state == AbilityStates::Repeating ||
        (state == AbilityStates::Using && current->repeatable());
}

void PlayerAbilities::InterruptFor(const BaseAbility* ability, const GameInstance* target) {
    BaseAbility* const current = CurrentAbility.value();
    if (!current || !current->CurrentTargetStatus().value()) return;
    if (!IsInterruptible(current, CurrentAbilityState.value())) return;
    // A repeated trigger of the same ability on the same target continues the use and interrupts
    // nothing.
    if (current == ability && CurrentAbilityTarget.value() == target) return;

    // Both sides must agree: the old ability wants to come back, and the new one lets it.
    const bool returns =
        current->needReturnAfterTriggerAnotherAbility() && ability->mayReturnAfterTriggerThisAbility();
    // Read before the cancel, which empties the cell. The Previous cells are written after it for
    // the same reason.
    GameInstance* const currentTarget = CurrentAbilityTarget.value();
    current->Cancel(true); // also forgets what that use had interrupted
    if (!returns) return;
    PreviousAbility.value(current);
    PreviousAbilityTarget.value(currentTarget);
}

// The state is written last, so its listeners see the target, status and ability of the new use
// together.
void PlayerAbilities::MakeCurrent(BaseAbility* ability, GameInstance* target, AbilityStates state) {
    CurrentAbilityTarget.value(target);
    CurrentAbilityTargetStatus.value(ability->GetAbilityTargetStatus(target));
    CurrentAbility.value(ability);
    CurrentAbilityState.value(state);
}

// Ending a use.

void PlayerAbilities::TryCancelCurrentAbility(bool force) {
    BaseAbility* const current = CurrentAbility.value();
    if (!current) return;
    log->Invoke("TryCancelCurrentAbility");
    // Force matters only on the server, where it stops any ability. Elsewhere it falls through to
    // the ordinary request.
    if (force && IsServer()) {
        current->Cancel(true);
    } else if (RequestCancel()) {
        ClearCurrentAbility();
    }
}

void PlayerAbilities::TryCancelCurrentAbilityFromJoystick() {
    const BaseAbility* const current = CurrentAbility.value();
    if (!current || !current->canBeCanceledFromJoystick()) return;
    log->Invoke("TryCancelCurrentAbilityFromJoystick");
    RequestCancel();
}

// Leaves a mark that stays until ClearCurrentAbility removes it, so a second request during the
// same use returns false. A progress ability in Using or MovingToUsePosition is cancelled now; one
// in Repeating, like any other ability, is only marked.
bool PlayerAbilities::RequestCancel() {
    if (cancelWhenPossible.value()) return false;
    cancelWhenPossible.value(true);
    BaseAbility* const current = CurrentAbility.value();
    const AbilityStates state = CurrentAbilityState.value();
    if (!IsProgressAbility(current) ||
        (state != AbilityStates::Using && state != AbilityStates::MovingToUsePosition))
        return false;
    current->Cancel(true);
    return true;
}

// Forgets the parked and the interrupted use and doesn't call Resume, so nothing starts again
// after the player's own cancel.
void PlayerAbilities::OnAbilityCanceledByPlayer(BaseAbility* ability, GameInstance* target) {
    if (!IsOfflineLocal()) AbilityCanceledByPlayer.Send(ability, target);
    parkedUse.reset();
    PreviousAbility.value(nullptr);
    PreviousAbilityTarget.value(nullptr);
    ClearCurrentAbility();
}

void PlayerAbilities::OnAbilityCanceled(BaseAbility* ability, GameInstance* target) {
    if (!IsRemote()) AbilityCanceled.Send(ability, target);
    ClearCurrentAbility();
    // Comes after the clearing, because it may make another use current, which a later clear would
    // wipe out.
    Resume();
}

void PlayerAbilities::OnAbilityDone(BaseAbility* ability, GameInstance* target) {
    AbilityDone.Send(ability, target);
    ClearCurrentAbility();
    Resume();
}

// Doesn't resume, so a parked or interrupted use stays waiting.
void PlayerAbilities::OnAbilityProcessEnded(BaseAbility* ability, GameInstance* target) {
    AbilityProcessEnded.Send(ability, target);
    ClearCurrentAbility();
}

// Resets the current use without sending any of the set's use events; callers do that themselves.
// PreviousAbility and parkedUse are left alone, which lets Resume find them afterwards.
void PlayerAbilities::ClearCurrentAbility() {
    log->Invoke("ClearCurrentAbility");
    whileWalking.Dispose();
    exchange->StopRepeating();
    onArrivedToUseAbilityPoint = nullptr;
    firstTrigger = true;
    CurrentAbilityTarget.value(nullptr);
    CurrentAbilityState.value(AbilityStates::None);
    CurrentAbilityTargetStatus.value(nullptr);
    CurrentAbilitySource.value(nullptr);
    cancelWhenPossible.value(false);
    CurrentAbility.value(nullptr); // last, so that the listeners of the other cells still see which one ends
}

void PlayerAbilities::Resume() {
    // The interrupted use goes first. A parked one is taken only if there was nothing to return to
    // or the return failed.
    if (!isControlledHere() || TryReturnToPreviousAbility() || !parkedUse) return;
    // Emptied before the calls below, since the new order may park a use again.
    const ParkedUse use = *std::exchange(parkedUse, std::nullopt);
    if (use.moveOrder) use.moveOrder();
    StartMovingToUsePosition(use.ability, use.target, use.onArrive);
}

bool PlayerAbilities::TryReturnToPreviousAbility() {
    BaseAbility* const ability = PreviousAbility.value();
    GameInstance* const target = PreviousAbilityTarget.value();
    if (!ability) return false;
    // Forgotten before the checks, so a return that fails isn't tried again.
    PreviousAbility.value(nullptr);
    PreviousAbilityTarget.value(nullptr);

    if (ability->willTurnOffInvisibility() && Player->playerProperties->IsOrExpectsToBeInvisible())
        return false;
    // During a cooldown the ability becomes current and waits in Approach. True also keeps a
    // parked use waiting.
    if (ability->IsInCooldown()->value()) {
        Approach(ability, target, {}); // strikes again once it can
        return true;
    }
    // With no cooldown to wait for, a target that can't be used right now is given up, and Resume
    // may turn to the parked use.
    if (!ability->GetAbilityTargetStatus(target)->CanTrigger()->value()) return false;
    StartUse(ability, target);
    return true;
}

} // namespace GameCore::Common::Game::Abilities
