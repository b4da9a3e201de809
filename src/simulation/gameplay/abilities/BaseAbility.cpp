/*
 * Runs a use from its trigger to its end and builds the cells that tell whether the ability may be
 * used. Trigger stores the target's status, reports the start and runs Process, or RemoteProcess
 * on remote copies. A cycle then leads to Done, to EndProcess or to a request for the next cycle,
 * while Cancel can end the use in between. Each of these endings stops the routines of the use
 * before it reports on its stream. Activate has to come first, since the scheduler, the targets
 * and the checks all rest on the carrier and the graph that it sets.
 */
#include "simulation/gameplay/abilities/BaseAbility.h"

#include "config/Config.h"
#include "engine/core/Contains.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/TypeName.h"
#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "tools/logging/Logger.h"

#include <algorithm>
#include <utility>

namespace GameCore::Common::Game::Abilities {

BaseAbility::BaseAbility(AbilityData data) : ability(std::move(data)) {}

BaseAbility::~BaseAbility() = default;

void BaseAbility::Activate(PlayerObject& player, CellsGraph& parentGraph) {
    updateGraph.emplace(parentGraph);
    carrier = &player;
    // Check_IsCarrierInValidState copies this list when it builds its cell, so the list must be
    // filled before that check is first asked for; later changes don't reach the cell.
    SetAllowedStates();
    level()->timer.tickStream.Listen([this](float delta) { Tick(delta); }).AddTo(connections);
    targets = CollectTargets();
    for (GameInstance* target : targets) statuses.push_back(CreateAbilityTargetStatus(target, *updateGraph));
}

void BaseAbility::Dispose() {
    // The flag is set before the steps below, so a Cancel that one of them sets off returns at
    // once and reports nothing.
    if (std::exchange(disposed, true)) return;
    tails.Dispose();
    connections.Dispose();
    for (const auto& status : statuses) status->Dispose();
    if (updateGraph) updateGraph->Dispose();
    CurrentSource = nullptr;
}

std::string BaseAbility::ToString() const { return Engine::SimpleTypeName(typeid(*this)); }

// The use.

void BaseAbility::Trigger(GameInstance* target) {
    // Comes before the stream, because the routines and all endings find their target through this
    // status, and a listener may already cancel the use while the stream is being sent.
    currentTargetStatus.value(GetAbilityTargetStatus(target));
    triggerStream.Send(target, CurrentSource);
    if (!isRemote() && !carrier->playerAbilities->IsRunning()) return; // the set has cancelled the use

    // Each further cycle of a repeatable use comes through here too and gives the running
    // auto-cancel routine a fresh ten seconds. The routine itself is started only by the first
    // trigger, along with StartInner, until CloseUse clears the flag.
    ResetAutoCancelTimer();
    if (!std::exchange(isTriggeredFirst, true)) {
        StartInner();
        if (UseAutoCancelTimer() && !isRemote()) StartForUse(AutoCancelCoro());
    }
    OnTriggered(target);
    StartForUse(isRemote() ? RemoteProcess() : Process());
}

void BaseAbility::Cancel(bool byPlayer) {
    // Before the first trigger there is no status, and so no target to report.
    if (disposed || !currentTargetStatus.value()) return;
    CloseUse();
    CancelInner();
    OnStopped(currentTarget());
    (byPlayer ? canceledByPlayer : cancelStream).Send(currentTarget());
}

void BaseAbility::ForceDone() { Done(); }

void BaseAbility::Done() {
    CloseUse();
    OnStopped(currentTarget());
    doneStream.Send(currentTarget());
}

// Unlike Done and Cancel, this doesn't call OnStopped, so clean-up that every ending needs can't
// rest on that hook alone.
void BaseAbility::EndProcess() {
    CloseUse();
    processEnded.Send(currentTarget());
}

// A target that is done completes the use on whichever copy runs this; doneOnProcessEnded counts
// on the server alone. The server is asked about before the local player, so an offline player,
// who is both, gets EndProcess and never asks for a next cycle.
Engine::Routine BaseAbility::Process() {
    co_yield StartCycle();
    if (currentStatus().IsDone()->value() || (isServer() && doneOnProcessEnded())) {
        Done();
    } else if (isServer()) {
        EndProcess();
    } else if (isLocal() && CanRepeat()) {
        AskForNextCycle();
    } // else the server's end event ends the use
}

// Remote copies go through the cycles of a repeatable use in this one loop instead of asking for
// each. Setting forcedDone lets the current pass finish and then turns the ending into Done.
Engine::Routine BaseAbility::RemoteProcess() {
    forcedDone = false;
    do {
        if (cooldownTime.value() <= 0) {
            co_yield StartCycle();
        } else {
            // Tick lowers the cooldown in the meantime, so the next cycle starts in the first pass
            // that finds it at zero or below.
            co_yield scheduler().WaitUpdate();
        }
    } while (repeatable() && !forcedDone);
    forcedDone ? Done() : EndProcess();
}

Engine::Routine BaseAbility::ProcessInner() { co_return; }

std::shared_ptr<Tools::Coro> BaseAbility::StartCycle() {
    // The cooldown starts together with the work, not after it. With a prepare of 0.5, a cooldown
    // of 1 and work that takes 0.5 seconds, about 1 second is left when the work ends.
    cooldownTime.value(prepare() + cooldown());
    return StartForUse(ProcessInner());
}

// Leaves out the cooldown, since AskForNextCycle passes on the seconds that remain. The target's
// visibility, which CanTrigger does ask for, isn't looked at either.
bool BaseAbility::CanRepeat() {
    IAbilityTargetStatus& status = currentStatus();
    return repeatable() && !status.IsDone()->value() && status.IsTargetValid()->value() &&
        status.IsTargetWithinAvailableRange()->value() && IsCarrierInValidState()->value() &&
        IsActive()->value();
}

void BaseAbility::AskForNextCycle() {
    using GameSimulation::Utils::LogSettings;
    // Can be negative when the work outlasts the period: a period of 1 and work of 1.2 seconds
    // give about -0.2. Receivers must take that as due at once.
    const float remaining = cooldownTime.value();
    level()->logger->Log(
        [&] { return Engine::Format("Resend with cd = {0}", remaining); },
        {LogSettings::Abilities, LogSettings::Max});
    repeatableEndedPath.Send(currentTarget(), remaining);
}

// Runs before the end is reported, since a listener may start the next use at once.
void BaseAbility::CloseUse() {
    tails.Dispose();
    isTriggeredFirst = false;
}

// Counts down a timer that Trigger may refill between two updates. Running out counts as a cancel
// that the player didn't make.
Engine::Routine BaseAbility::AutoCancelCoro() {
    while (autoCancelTimer > 0) {
        autoCancelTimer -= deltaTime();
        co_yield scheduler().WaitUpdate();
    }
    Cancel(false);
}

void BaseAbility::Tick(float delta) { cooldownTime.value(cooldownTime.value() - delta); }

std::shared_ptr<Tools::Coro> BaseAbility::StartForUse(Engine::Routine routine) {
    return scheduler().StartCoroutine(std::move(routine))->AddTo(tails);
}

std::shared_ptr<Tools::Coro> BaseAbility::StartDetached(Engine::Routine routine) {
    return scheduler().StartCoroutine(std::move(routine))->AddTo(connections);
}

// The targets.

std::vector<GameInstance*> BaseAbility::CollectTargets() { return {carrier}; }

IAbilityTargetStatus* BaseAbility::GetAbilityTargetStatus(const GameInstance* target) const {
    const auto found = std::ranges::find(statuses, target, &IAbilityTargetStatus::Target);
    return found == statuses.end() ? nullptr : found->get();
}

const SharedCell<IAbilityTargetStatus*>& BaseAbility::AvailableTargetStatus() {
    return availableTarget.Get(*this, &BaseAbility::FirstAvailableStatus);
}

// Goes by the order of the targets, not by distance: if the second and the third can trigger, the
// second is chosen even when the third is nearer.
SharedCell<IAbilityTargetStatus*> BaseAbility::FirstAvailableStatus() {
    const auto firstOf = [](const auto& all) {
        const auto found =
            std::ranges::find_if(all, [](const auto& status) { return status->CanTrigger()->value(); });
        return found == all.end() ? nullptr : found->get();
    };
    return StepInGraph(Merge(statuses, &IAbilityTargetStatus::CanTrigger, firstOf), *updateGraph);
}

std::shared_ptr<IAbilityTargetStatus>
BaseAbility::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<BaseAbilityTargetStatus>(*this, target, parentGraph);
}

const SharedCell<IAbilityTargetStatus*>& BaseAbility::ActiveTargetStatus() {
    return activeTargetStatus.Get(*this, &BaseAbility::StatusOfCurrentAbility);
}

SharedCell<IAbilityTargetStatus*> BaseAbility::StatusOfCurrentAbility() {
    return Map(carrier->playerAbilities->CurrentAbility, [](const BaseAbility* current) {
        return current ? current->currentTargetStatus.value() : nullptr;
    });
}

SharedCell<float> BaseAbility::GetProgressCell(GameInstance*) { return StaticCell<float>::Intern(0); }

// The checks.

const SharedCell<bool>& BaseAbility::CanUseAbility() {
    return canUseAbility.Get(*this, &BaseAbility::Check_CanUseAbility);
}

SharedCell<bool> BaseAbility::Check_CanUseAbility() {
    return AllInGraph(
        *updateGraph,
        Not(IsInCooldown()),
        UseAllowedOrCurrent(),
        IsCarrierInValidState(),
        IsActive(),
        Not(IsSilent()),
        Not(carrier->stunned));
}

const SharedCell<bool>& BaseAbility::UseAllowedOrCurrent() {
    return useAllowedOrCurrent.Get(*this, &BaseAbility::Check_UseAllowedOrCurrent);
}

// The ability that is already current passes even while AllowUseAbility is false, so a running use
// doesn't fail its own check.
SharedCell<bool> BaseAbility::Check_UseAllowedOrCurrent() {
    const PlayerAbilities& abilities = *carrier->playerAbilities;
    return AnyInGraph(*updateGraph, Is(abilities.CurrentAbility, this), abilities.AllowUseAbility);
}

void BaseAbility::SetAllowedStates() { carrierAllowedStates = {PlayerState::Normal, PlayerState::Wounded}; }

const SharedCell<bool>& BaseAbility::IsCarrierInValidState() {
    return isCarrierInValidState.Get(*this, &BaseAbility::Check_IsCarrierInValidState);
}

SharedCell<bool> BaseAbility::Check_IsCarrierInValidState() {
    const auto isAllowed = [allowed = carrierAllowedStates](PlayerState state) {
        return Engine::Contains(allowed, state);
    };
    return AllInGraph(*updateGraph, Map(carrier->state, isAllowed), Not(carrier->expectingBeStunned));
}

const SharedCell<bool>& BaseAbility::IsInCooldown() {
    return isInCooldown.Get(*this, &BaseAbility::Check_IsInCooldown);
}

SharedCell<bool> BaseAbility::Check_IsInCooldown() {
    if (prepare() + cooldown() <= 0) return Constant(false); // spares all checks a recomputation per tick
    return MapInGraph(Cooldown(), *updateGraph, [](float share) { return share > 0; });
}

const SharedCell<float>& BaseAbility::Cooldown() {
    return cooldownShare.Get(*this, &BaseAbility::CooldownShare);
}

SharedCell<float> BaseAbility::CooldownShare() {
    // The period is read once, when the cell is built. A period of 4 with 2 seconds left gives
    // 0.5; once the time has fallen below zero the share is negative, which IsInCooldown takes as
    // over.
    return MapInGraph(cooldownTime, *updateGraph, [period = prepare() + cooldown()](float remaining) {
        return period > 0 ? remaining / period : 0;
    });
}

const SharedCell<bool>& BaseAbility::IsActive() { return isActive.Get(*this, &BaseAbility::Check_IsActive); }

SharedCell<bool> BaseAbility::Check_IsActive() { return Constant(true); }

const SharedCell<bool>& BaseAbility::IsSilent() { return isSilent.Get(*this, &BaseAbility::Check_IsSilent); }

SharedCell<bool> BaseAbility::Check_IsSilent() {
    if (!canBeSilenced()) return Constant(false);
    return carrier->playerProperties->GetPropertyAny<Properties::ISilenceProperty>();
}

// The power.

float BaseAbility::PropertyPower() const { return carrier->GetProperty(Property())->value(); }

int BaseAbility::PropertyCost() const {
    const Data::CharacterProperty* const property = Data::Config::Inst().CharacterProperties.Find(Property());
    return property ? property->cost : 0;
}

// A power of 30 at a cost of 10 lasts 3. A property that the config doesn't list has a cost of 0
// and gives 0 here instead of a division by zero.
float BaseAbility::duration() const {
    const int cost = PropertyCost();
    return cost >= 1 ? PropertyPower() / static_cast<float>(cost) : 0;
}

// The carrier's copy of the match.

Level* BaseAbility::level() const { return carrier->level; }
Tools::RoutineScheduler& BaseAbility::scheduler() const { return level()->scheduler; }
float BaseAbility::deltaTime() const { return level()->timer.deltaTime(); }

bool BaseAbility::isLocal() const { return carrier->isLocal; }
bool BaseAbility::isServer() const { return carrier->isServer(); }
bool BaseAbility::isBot() const { return carrier->IsBot(); }

// With an rtt of 80 and a sendRate of 50, a server or bot copy gets 130 and the others get 90. The
// halving is done in integers, so an rtt of 81 adds 40.
std::uint32_t BaseAbility::PastTimeFunc(std::uint32_t rtt, std::uint32_t sendRate) const {
    return sendRate + (decidesOutcome() ? rtt : rtt / 2);
}

} // namespace GameCore::Common::Game::Abilities
