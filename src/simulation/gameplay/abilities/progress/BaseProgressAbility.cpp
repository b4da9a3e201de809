/*
 * Keeps a long action running while its target can be triggered and isn't done, registering the
 * carrier as an actor meanwhile.
 */
#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

Engine::Routine BaseProgressAbility::Process() {
    if (!decidesOutcome()) co_return; // the server's end event ends the use

    IAbilityTargetStatus& status = currentStatus();
    while (status.CanTrigger()->value() && !status.IsDone()->value()) co_yield scheduler().WaitUpdate();
    // Done is tested again first, so completion wins if the target also stopped being triggerable
    // in the same update.
    status.IsDone()->value() ? Done() : Cancel(false);
}

void BaseProgressAbility::OnTriggered(GameInstance* target) { target->AddActor(*carrier, Property()); }

// Must use the same carrier and property as AddActor.
void BaseProgressAbility::OnStopped(GameInstance* target) { target->RemoveActor(*carrier, Property()); }

} // namespace GameCore::Common::Game::Abilities
