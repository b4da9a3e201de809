#include "simulation/gameplay/abilities/hits/BaseHit.h"

#include "engine/core/text/Format.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"
#include "tools/logging/Logger.h"

namespace GameCore::Common::Game::Abilities {

void BaseHit::ApplyHitResult(HitResultTypes result) {
    canEnd = true;
    outcome.value(result);
}

// A trigger from outside takes the place of the cycle that was due.
void BaseHit::OnTriggered(GameInstance*) { scheduler().StopCoroutine(cdCoro); }

Engine::Routine BaseHit::Process() {
    co_yield StartCycle();
    ResetAutoCancelTimer();
    if (currentStatus().IsDone()->value()) Done();

    const bool repeats = repeatable() && CanRepeat();
    if (repeats && isLocal() && !isServer()) {
        AskForNextCycle();
    } else if (repeats && (isBot() || isLocal())) {
        cdCoro = StartForUse(BotWaitForCdOfRepeatable(cooldownTime.value()));
    } else if (decidesOutcome()) {
        EndProcess();
    } else {
        Cancel(false);
    }
}

Engine::Routine BaseHit::RemoteProcess() {
    forcedDone = false;
    do {
        if (cooldownTime.value() <= 0) {
            co_yield StartCycle();
        } else {
            co_yield scheduler().WaitUpdate();
        }
    } while (repeatable() && !forcedDone);
    forcedDone ? Done() : EndProcess();
}

std::shared_ptr<Tools::Coro> BaseHit::StartCycle() {
    cooldownTime.value(prepare() + cooldown());
    return StartForUse(ProcessInner());
}

Engine::Routine BaseHit::ProcessInner() {
    carrier->Recover(preRecover());
    carrier->attackStream.Send(currentTarget());
    co_yield scheduler().WaitSeconds(prepare());
    if (awaitsOutcome()) co_yield StartForUse(WaitForOutcome(true));

    if (!isRemote()) carrier->Recover(GetRecover());
    HitResult();
}

Engine::Routine BaseHit::WaitForOutcome(bool recovering) {
    startedWaitngForHitResult.Send(currentTarget());
    while (awaitsOutcome()) {
        if (recovering) carrier->Recover(deltaTime());
        co_yield scheduler().WaitUpdate();
    }
}

bool BaseHit::awaitsOutcome() const { return !canEnd && !isServer() && (!isBot() || isLocal()); }

void BaseHit::HitResult() {
    canEnd = false;
    if (!decidesOutcome()) return;
    outcome.value(CheckHitResult(currentTarget()));
    level()->levelAbilities->hitResultCheckStream.Send(this, currentTarget(), outcome.value());
}

void BaseHit::Credit(Stats::PlayerStat stat) const {
    carrier->playerStats->AddStat(stat, 1);
    carrier->playerStats->AddStatCount(stat, 1);
}

bool BaseHit::CanRepeat() {
    IAbilityTargetStatus& status = currentStatus();
    return !status.IsDone()->value() && status.IsTargetValid()->value() &&
        status.IsTargetWithinAvailableRange()->value() && IsCarrierInValidState()->value() &&
        IsActive()->value();
}

void BaseHit::AskForNextCycle() {
    using GameSimulation::Utils::LogSettings;
    const float remaining = cooldownTime.value();
    level()->logger->Log(
        [&] { return Engine::Format("Resend with cd = {0}", remaining); },
        {LogSettings::Abilities, LogSettings::Max});
    repeatableEndedPath.Send(currentTarget(), remaining);
}

Engine::Routine BaseHit::BotWaitForCdOfRepeatable(float cd) {
    co_yield scheduler().WaitSeconds(cd);
    if (CanRepeat()) Trigger(currentTarget());
}

} // namespace GameCore::Common::Game::Abilities
