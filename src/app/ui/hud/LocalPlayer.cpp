/*
 * Gives the local player only once the start timer has run down; until then, or without a player,
 * the result is null.
 */
#include "app/ui/hud/LocalPlayer.h"

#include "app/client/match/LevelController.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

Data::PlayerObject* StartedLocalPlayer() {
    Data::PlayerObject* const me = LevelController::me();
    return me && me->startTimer.value() <= 0 ? me : nullptr;
}

} // namespace GameCore::UI
