/*
 * Sets when the maniac's door breaking and teleporting end, and whom it teleports. Breaking ends
 * once the ability can't go on, the door is no longer a valid target or it stands open;
 * teleporting lasts while the survivor is stunned.
 */
#include "simulation/gameplay/ai/actions/ManiacAbilityActions.h"

#include "simulation/objects/Door.h"
#include "simulation/world/Level.h"
#include "tools/Extensions.h"

namespace GameCore::Common::Game::AI::Actions {

bool AI_DestroyDoor::finished() {
    return !CanKeepUsing() || !IsTargetValid() || static_cast<const Door*>(currentTarget)->opened->value();
}

void AI_DestroyDoor::PrepareInner() {
    const GameInstance* const door = GetTarget();
    if (door && door == lastDoor) {
        // Forgetting the door lets the next start for it go through, so repeated starts for one
        // door alternate between trying and giving up.
        lastDoor = nullptr;
        controller.DestroyAction(true);
    } else {
        lastDoor = door;
        AI_AbilityPath::PrepareInner();
    }
}

bool AI_TeleportSurvivor::finished() {
    return !currentTarget ||
        !static_cast<const PlayerObject*>(currentTarget)->CheckState(PlayerState::Stunned);
}

GameInstance* AI_TeleportSurvivor::GetTarget() {
    return Tools::Extensions::FirstMatch(level.survivors(), [this](const PlayerObject* survivor) {
        return survivor->CheckState(PlayerState::Stunned) && IsSeen(*survivor);
    });
}

} // namespace GameCore::Common::Game::AI::Actions
