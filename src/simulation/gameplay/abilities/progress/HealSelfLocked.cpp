/*
 * Lets a locked player heal its own wound. The ability is allowed in the Locked state alone and
 * takes its switch from a player property. The status it creates for a target replaces just the
 * validity test of the shared healing status, so completion and progress are still read from
 * there.
 */
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"

#include "simulation/gameplay/abilities/progress/HealTargetStatus.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/properties/PlayerProperties.h"

namespace GameCore::Common::Game::Abilities {

namespace {

class HealSelfLockedTargetStatus final : public HealTargetStatus {
public:
    using HealTargetStatus::HealTargetStatus;

private:
    // The inherited test asks for the state Wounded, which a locked player can't have at the same
    // time, so the wound is read from its effect instead.
    SharedCell<bool> Check_IsTargetValid() override {
        const auto isWounded = object().playerEffects->GetEffect<Effects::WoundedEffect>()->active();
        return MergeAllTrue(isWounded, Is(object().state, PlayerState::Locked));
    }
};

} // namespace

void HealSelfLocked::SetAllowedStates() { carrierAllowedStates = {PlayerState::Locked}; }

std::shared_ptr<IAbilityTargetStatus>
HealSelfLocked::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<HealSelfLockedTargetStatus>(*this, target, parentGraph);
}

SharedCell<bool> HealSelfLocked::Check_IsActive() {
    return carrier->playerProperties->IsAllowed<Properties::IHealSelfLockedAction>();
}

} // namespace GameCore::Common::Game::Abilities
