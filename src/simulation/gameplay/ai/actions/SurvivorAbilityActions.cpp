#include "simulation/gameplay/ai/actions/SurvivorAbilityActions.h"

#include "simulation/gameplay/abilities/hits/FreeSelf.h"
#include "simulation/gameplay/ai/actions/CommonActions.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/objects/Cage.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::Common::Game::AI::Actions {

bool AI_FreePlayer::Check() {
    return player.CheckState(PlayerState::Normal, PlayerState::Wounded) && AI_AbilityPath::Check();
}

bool AI_FreePlayer::finished() {
    const auto* const cage = static_cast<const Cage*>(currentTarget);
    if (!cage || !HoldsPrisoner(cage)) return true;
    return level.levelAbilities->IsTargetOfAbility<Abilities::FreeSelf>(*cage->LockedPlayer.value())->value();
}

void AI_HealPlayer::Process() { UseItem<Items::HealItem>(); }

void AI_HealSelfPlayer::Process() { UseItem<Items::HealItem>(); }

} // namespace GameCore::Common::Game::AI::Actions
