/*
 * Runs a use in order: the subclass's Prepare, a quarter-second wait, then the inherited
 * ApplyItem.
 */
#include "simulation/gameplay/abilities/items/BaseContiniousItemAbility.h"

#include "tools/RoutineScheduler.h"

namespace GameCore::Common::Game::Abilities {

Engine::Routine BaseContiniousItemAbility::ProcessInner() {
    Prepare();
    co_yield scheduler().WaitSeconds(PrepareTime);
    ApplyItem();
}

} // namespace GameCore::Common::Game::Abilities
