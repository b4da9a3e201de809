/*
 * Applies a hit to its target in a routine that never waits, so all its effects start in one step.
 */
#include "simulation/match/HitAction.h"

#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::HitAction {

// Takes the hit by value: the routine's frame keeps its own copy, whatever becomes of the
// caller's.
Engine::Routine Process(Data::HitInfo hit) {
    PlayerObject& target = *hit.target;
    if (!hit.damage || !target.CheckState(PlayerState::Normal, PlayerState::Wounded)) co_return;
    // Decided before the effect below starts. If that makes the target Wounded, a first hit that
    // isn't instant would otherwise stun too.
    const bool stuns = hit.instant || target.CheckState(PlayerState::Wounded);
    target.playerEffects->StartEffect<Effects::WoundedEffect>(Effects::Endless);
    if (stuns) target.playerEffects->StartEffect<Effects::StunnedEffect>(Effects::Endless);
}

} // namespace GameCore::Common::Game::HitAction
