/*
 * Runs a hit as a cycle of preparation, outcome and effects, then repeats it, ends it or cancels
 * it. The copy that decides the outcome computes and reports it in HitResult, while a copy for
 * which awaitsOutcome holds waits until ApplyHitResult has stored it. The two sides meet in
 * canEnd, which ApplyHitResult sets and HitResult clears, so the next cycle needs an outcome of
 * its own.
 */
#include "simulation/gameplay/abilities/hits/BaseHit.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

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

    const bool repeats = CanRepeat();
    if (repeats && isLocal() && !isServer()) {
        AskForNextCycle();
    } else if (repeats && (isBot() || IsOfflineLocal())) {
        cdCoro = StartForUse(BotWaitForCdOfRepeatable(cooldownTime.value()));
    } else if (decidesOutcome()) {
        EndProcess();
    } else {
        Cancel(false);
    }
}

Engine::Routine BaseHit::ProcessInner() {
    carrier->Recover(preRecover());
    carrier->attackStream.Send(currentTarget());
    co_yield scheduler().WaitSeconds(GetHitResultDelay());
    // An outcome that came during the delay has set canEnd already, and then there is nothing left
    // to wait for.
    if (awaitsOutcome()) co_yield StartForUse(WaitForOutcome(true));

    if (!isRemote()) carrier->Recover(GetRecover());
    HitResult();
}

Engine::Routine BaseHit::WaitForOutcome(bool recovering) {
    startedWaitngForHitResult.Send(currentTarget());
    while (awaitsOutcome()) {
        // Recovery is renewed one frame at a time, as the length of the wait isn't known here.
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

Engine::Routine BaseHit::BotWaitForCdOfRepeatable(float cd) {
    co_yield scheduler().WaitSeconds(cd);
    // The answer from before the cooldown may be out of date, so it is asked for again.
    if (CanRepeat()) Trigger(currentTarget());
}

} // namespace GameCore::Common::Game::Abilities
