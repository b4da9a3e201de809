/*
 * Picks the team-mates that can be healed and decides whether a heal costs an item;
 * HealTargetStatus judges the single target.
 */
#include "simulation/gameplay/abilities/progress/Heal.h"

#include "simulation/gameplay/abilities/progress/HealTargetStatus.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

// An active HealItemEffect already covers the heal, so no further item is needed.
bool Heal::NeedItemConsumingBeforeUse() const {
    return !carrier->playerEffects->HasEffect<Effects::HealItemEffect>();
}

std::vector<GameInstance*> Heal::CollectTargets() {
    auto others = AsTargets(level()->survivors());
    // The level's list includes the carrier, whose own wounds are left to HealSelf.
    std::erase(others, carrier);
    return others;
}

std::shared_ptr<IAbilityTargetStatus>
Heal::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<HealTargetStatus>(*this, target, parentGraph);
}

} // namespace GameCore::Common::Game::Abilities
