/*
 * Builds the maniac's item abilities and supplies what his throws need: survivors as targets and
 * the knife's stun rule.
 */
#include "simulation/gameplay/abilities/items/ManiacItemAbilities.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

// The order sets the ids: stone gets 1100, knife 1101, and so on to broken heart at 1107.
// Inserting a class shifts the ids after it.
std::vector<std::shared_ptr<BaseItemAbility>> ManiacItemAbilities() {
    return MakeNumbered<
        UseStoneAbility,
        UseThrowingKnifeAbility,
        UseSpearAbility,
        UseManiacCompassAbility,
        UseManiacStimulatorAbility,
        UseAncientMaskAbility,
        UseInvisibleCloakAbility,
        UseBrokenHeartAbility>(BaseItemAbility::ManiacFirstHardCodedId);
}

std::vector<GameInstance*> BaseManiacThrowItemAbility::CollectTargets() {
    return AsTargets(level()->survivors());
}

bool UseThrowingKnifeAbility::WillStun(const PlayerObject& target) const {
    return target.CheckState(PlayerState::Wounded);
}

} // namespace GameCore::Common::Game::Abilities
