/*
 * Limits when a survivor may start freeing a prisoner and how long it keeps at it, and uses
 * healing items during the healing actions.
 */
#include "simulation/gameplay/ai/actions/SurvivorAbilityActions.h"

#include "simulation/gameplay/ai/actions/CommonActions.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/objects/Cage.h"

namespace GameCore::Common::Game::AI::Actions {

bool AI_FreePlayer::Check() {
    return player.CheckState(PlayerState::Normal, PlayerState::Wounded) && AI_AbilityPath::Check();
}

bool AI_FreePlayer::finished() {
    // Goes by the cage rather than by the ability's available target, so the action lasts until
    // the prisoner is no longer locked in.
    return !currentTarget || !HoldsPrisoner(static_cast<const Cage*>(currentTarget));
}

void AI_HealPlayer::Process() { UseItem<Items::HealItem>(); }

void AI_HealSelfPlayer::Process() { UseItem<Items::HealItem>(); }

} // namespace GameCore::Common::Game::AI::Actions
