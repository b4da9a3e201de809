/*
 * Tests for a player before reading its timer, and counts a timer of exactly zero as started.
 */
#include "app/match/hud/LocalPlayer.h"

#include "app/match/scene/LevelController.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

Data::PlayerObject* StartedLocalPlayer() {
    Data::PlayerObject* const me = LevelController::me();
    return me && me->startTimer.value() <= 0 ? me : nullptr;
}

} // namespace GameCore::UI
