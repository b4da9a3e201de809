/*
 * Applies an item by calling Prepare and then starting the effect, on the server alone, since
 * BaseItem::Apply stops elsewhere.
 */
#include "simulation/gameplay/items/EffectItem.h"

#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Items {

void EffectItem::ApplyInternal(PlayerObject& target) {
    Prepare(target);
    target.playerEffects->StartEffect(effect, EffectDuration());
}

} // namespace GameCore::Common::Game::Items
