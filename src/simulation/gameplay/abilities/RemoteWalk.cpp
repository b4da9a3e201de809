/*
 * Lets a player copy or a bot keep walking for a limited time after its ability has triggered,
 * then stops it facing the target. Start hooks into the level's ticks, and each tick checks
 * whether the walk may go on; Halt ends it.
 */
#include "simulation/gameplay/abilities/RemoteWalk.h"

#include "engine/core/math/Numbers.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Abilities {

void RemoteWalk::Start() {
    // Removes an earlier tick listener, so a restart doesn't count the time down twice.
    Stop();
    timeLeft = REMOTE_WALKING_TO_TARGET_TIME;
    player.level->timer.tickStream.Listen([this](float deltaTime) { Tick(deltaTime); }).AddTo(ticking);
}

void RemoteWalk::Tick(float deltaTime) {
    if (!MayWalkOn()) Halt();
    // Deducted after the check: with 0.1 left and ticks of 0.06, two ticks pass and the third
    // halts.
    timeLeft -= deltaTime;
}

bool RemoteWalk::MayWalkOn() const {
    const BaseAbility* ability = player.playerAbilities->CurrentAbility.value();
    const GameInstance* target = player.playerAbilities->CurrentAbilityTarget.value();
    if (!ability || !ability->remoteWalking() || !target || timeLeft <= 0) return false;
    const float distance = target->Distance(player.playerMovement->localPosition().value());
    return distance > REMOTE_WALKING_TO_TARGET_RANGE_MOD * ability->range();
}

void RemoteWalk::Halt() {
    Stop();
    PlayerMovement& movement = *player.playerMovement;
    movement.StopMovement(StopReason::ArrivedAtPathEndPoint);
    // Without a target the rotation stays as it is. Otherwise the angle loses its fraction, so
    // 90.7 becomes 90.
    if (const GameInstance* target = player.playerAbilities->CurrentAbilityTarget.value()) {
        const float degrees = movement.localPosition().value().Direction(target->GetPosition());
        movement.SetRotation(static_cast<std::int16_t>(Engine::Truncate(degrees)));
    }
}

} // namespace GameCore::Common::Game::Abilities
