/*
 * Heals the carrier with the team-mate heal's machinery, using the carrier as the sole target. A
 * permission in the player's properties makes the ability active, the carrier must be wounded, and
 * a team-mate's heal takes precedence. The status object is shown under a narrower rule that also
 * follows the first aid kit.
 */
#include "simulation/gameplay/abilities/progress/HealSelf.h"

#include "simulation/gameplay/abilities/items/SurvivorItemAbilities.h"
#include "simulation/gameplay/abilities/progress/HealTargetStatus.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/SurvivorItems.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class HealSelfTargetStatus final : public HealTargetStatus {
public:
    using HealTargetStatus::HealTargetStatus;

private:
    // Replaces the inherited check, so being wounded is the whole condition here.
    SharedCell<bool> Check_IsTargetValid() override { return Is(object().state, PlayerState::Wounded); }

    // Not while the kit cools down, since a tap would start nothing.
    SharedCell<bool> Check_StatusObjectHasToBeShown() override {
        const PlayerAbilities& abilities = *object().playerAbilities;
        // The player must own this ability, because its cooldown is read straight away.
        auto* const useKit = abilities.GetAbility<UseHealItemAbility>();
        // One is enough. While the kit cools down, a running effect or a heal in progress still
        // keeps the object visible.
        const auto heals = MergeAnyTrue(
            Not(useKit->IsInCooldown()),
            Is(abilities.CurrentAbility, useKit), // its effect is about to start
            object().playerEffects->GetEffect<Effects::HealItemEffect>()->active(),
            Is(abilities.CurrentAbility, Ability()));
        return AllInGraph(UpdateGraph(), HealTargetStatus::Check_StatusObjectHasToBeShown(), heals);
    }
};

} // namespace

// Names the kit to spend; the inherited NeedItemConsumingBeforeUse is false while HealItemEffect
// is active.
std::optional<std::type_index> HealSelf::consumeItemOnUse() const { return typeid(Items::FirstAid); }

void HealSelf::SetAllowedStates() { carrierAllowedStates = {PlayerState::Wounded}; }

std::vector<GameInstance*> HealSelf::CollectTargets() { return {carrier}; }

std::shared_ptr<IAbilityTargetStatus>
HealSelf::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<HealSelfTargetStatus>(*this, target, parentGraph);
}

// A team-mate's Heal on the carrier invalidates this use, so the two don't fill the progress
// together.
SharedCell<bool> HealSelf::Check_IsCarrierInValidState() {
    const auto isBeingHealed = level()->levelAbilities->IsTargetOfAbility<Heal>(*carrier);
    return AllInGraph(UpdateGraph(), Heal::Check_IsCarrierInValidState(), Not(isBeingHealed));
}

// Follows the permission alone: losing it makes the ability inactive even for a wounded carrier.
SharedCell<bool> HealSelf::Check_IsActive() {
    return carrier->playerProperties->IsAllowed<Properties::IHealSelfAction>();
}

} // namespace GameCore::Common::Game::Abilities
