/*
 * Fills a stunned player's recovery progress from 0 to 1, then cancels the stun effect. State
 * changes switch Recovering on and off in both roles, but only the server listens to level ticks,
 * which advance the progress while Recovering is on.
 */
#include "simulation/players/PlayerRecover.h"

#include "config/Config.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Data {

void PlayerRecover::Start() {
    player.state.ListenUpdates([this](PlayerState state) { OnStateChanged(state); }).AddTo(connections);
    if (!player.isServer()) return;
    player.level->timer.tickStream.Listen([this](float delta) { OnTick(delta); }).AddTo(connections);
}

const ICell<float>& PlayerRecover::RecoverProgress() const { return player.recoverProgress; }

void PlayerRecover::OnStateChanged(PlayerState state) {
    const bool isStunned = state == PlayerState::Stunned;
    if (isStunned) player.recoverProgress.value(0);
    Recovering.value(isStunned);
}

void PlayerRecover::OnTick(float delta) {
    if (!Recovering.value()) return;
    const PlayerObject* const maniac = player.level->maniac();
    // Progress pauses here without being lost; it also stands still while the level has no maniac.
    if (!maniac || player.Distance(*maniac) < DistanceToManiacToRecover) return;

    const float progress = player.recoverProgress.value() + ProgressIn(delta);
    if (progress >= 1) player.playerEffects->CancelEffect<Common::Game::Effects::StunnedEffect>();
    // OnStateChanged clears the progress only on entering the stun, so a finished recovery is
    // cleared here.
    player.recoverProgress.value(progress >= 1 ? 0 : progress);
}

float PlayerRecover::ProgressIn(float seconds) const {
    const CharacterProperty* const recover =
        Config::Inst().CharacterProperties.Find(CharacterPropertyEnum::recover);
    // Without a usable cost the whole recovery fits in one tick, and the division below never sees
    // zero.
    if (!recover || recover->cost == 0) return 1;
    const float speed = player.GetProperty(CharacterPropertyEnum::recover)->value();
    // With a speed of 2 and a cost of 10, a tick of 0.5 seconds adds 0.1, so recovery takes 5
    // seconds.
    return speed * seconds / static_cast<float>(recover->cost);
}

} // namespace GameCore::Data
