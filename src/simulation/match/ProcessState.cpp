/*
 * Resets the static ray caster and movement validator, which a later match in the process would
 * otherwise inherit.
 */
#include "simulation/match/ProcessState.h"

#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/world/LevelVisibility.h"

namespace GameSimulation::Core {

void ClearProcessState() {
    using namespace ::GameCore::Common::Game;
    LevelVisibility::Raycaster = nullptr;
    PlayerMovement::ResetMovementValidator();
}

} // namespace GameSimulation::Core
