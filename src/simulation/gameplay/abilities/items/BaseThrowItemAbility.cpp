/*
 * Splits a throw into a use that ends at the release and a detached flight that applies the item
 * on arrival. The flight gets victim and item as arguments, so a later use that changes lastSource
 * can't redirect it.
 */
#include "simulation/gameplay/abilities/items/BaseThrowItemAbility.h"

#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/players/PlayerObject.h"
#include "tools/RoutineScheduler.h"

namespace GameCore::Common::Game::Abilities {

void BaseThrowItemAbility::OnTriggered(GameInstance* target) {
    BaseItemAbility::OnTriggered(target);
    auto& victim = static_cast<PlayerObject&>(*target);
    if (isServer() && WillStun(victim)) victim.expectingBeStunned.value(true);
}

Engine::Routine BaseThrowItemAbility::ProcessInner() {
    carrier->specialActionStream.Send(ActionName);
    co_yield scheduler().WaitSeconds(PrepareTime());

    auto* const victim = static_cast<PlayerObject*>(currentTarget());
    carrier->throwStream.Send(
        {.model = lastSource->item.name, .explosion = Explosion(), .from = carrier, .to = victim});
    if (isServer()) StartDetached(FlyingCoro(victim, lastSource));
}

Engine::Routine BaseThrowItemAbility::FlyingCoro(PlayerObject* target, Items::BaseItem* item) {
    Point missile = carrier->GetPosition();
    // The target's position is read again after each wait. At speed 12 and a 0.1 s update, a step
    // covers up to 1.2, and the flight ends once the distance is 1.2 or less.
    while (target->Distance(missile) > deltaTime() * MissileSpeed()) {
        co_yield scheduler().WaitUpdate();
        missile = missile + (target->GetPosition() - missile).Limit(deltaTime() * MissileSpeed());
    }
    item->Apply(*target);
}

} // namespace GameCore::Common::Game::Abilities
