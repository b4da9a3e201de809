/*
 * Builds the survivors' item abilities and fills in where they differ from the bases: maniacs as
 * targets, the grenade's stun rule, the flashlight's preparation, the key's allowed state and the
 * potion's early flag.
 */
#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"

#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

// Ids follow this order, from holy water at 1000 to the unlock item at 1009, so a new class
// belongs at the end to keep the others.
std::vector<std::shared_ptr<BaseItemAbility>> SurvivorItemAbilities() {
    return MakeNumbered<
        UseHolyWaterAbility,
        UseGrenadeAbility,
        UseFlashlightAbility,
        UseKeyAbility,
        UseSurvivorCompassAbility,
        UseEnergyDrinkAbility,
        UseInvisiblePotionAbility,
        UseHealItemAbility,
        UseRepairItemAbility,
        UseUnlockItemAbility>(BaseItemAbility::SurvivorFirstHardCodedId);
}

std::vector<GameInstance*> BaseSurvivorThrowItemAbility::CollectTargets() {
    return AsTargets(level()->maniacs());
}

// A maniac who already has the grenade stun effect isn't marked as expecting another.
bool UseGrenadeAbility::WillStun(const PlayerObject& target) const {
    return !target.playerEffects->HasEffect<Effects::GrenadeStunEffect>();
}

std::vector<GameInstance*> UseFlashlightAbility::CollectTargets() { return AsTargets(level()->maniacs()); }

// Plays the throw action, but no missile follows: the base applies the item after its wait.
void UseFlashlightAbility::Prepare() { carrier->specialActionStream.Send(BaseThrowItemAbility::ActionName); }

void UseKeyAbility::SetAllowedStates() { carrierAllowedStates = {PlayerState::Locked}; }

Engine::Routine UseInvisiblePotionAbility::ProcessInner() {
    // Must be raised before ApplyItem, so that no gap is left before the item acts.
    carrier->playerProperties->expectingInvisibility = true;
    ApplyItem();
    co_return;
}

void UseInvisiblePotionAbility::CancelInner() {
    BaseItemAbility::CancelInner();
    // The base only clears ItemSource; without this line a cancelled use would leave the flag
    // raised.
    carrier->playerProperties->expectingInvisibility = false;
}

} // namespace GameCore::Common::Game::Abilities
