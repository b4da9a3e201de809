/*
 * Lets a successful hit do its damage before it is shown; a power of 20 against a cost of 100
 * strikes with 0.2.
 */
#include "simulation/gameplay/abilities/hits/BaseSabotage.h"

namespace GameCore::Common::Game::Abilities {

void BaseSabotage::HitResult() {
    BaseHit::HitResult();
    if (!succeeded()) return;
    if (decidesOutcome()) Strike(PropertyPower() / static_cast<float>(PropertyCost()));
    ShowStrike();
}

} // namespace GameCore::Common::Game::Abilities
