/*
 * Keeps a bot walking towards a target that subclasses choose. PrepareInner takes the target and
 * plans the first path, Process plans it again whenever the countdown runs out, and Clear drops
 * the target and stops the movement.
 */
#include "simulation/gameplay/ai/actions/AI_Move.h"

#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::AI::Actions {

void AI_Move::Process() {
    // While this returns true the countdown stands still, so no new path is planned in such an
    // update.
    if (BreakDoorInTheWay()) return;
    if (repathTime <= 0) return;
    repathCountdown -= deltaTime();
    if (repathCountdown <= 0) Repath();
}

bool AI_Move::finished() { return !currentTarget || !CheckTarget(*currentTarget) || !isMoving(); }

void AI_Move::FindPath(const GameInstance& target) { movement().Input(target.GetPosition()); }

void AI_Move::PrepareInner() {
    currentTarget = GetTarget();
    Repath();
}

void AI_Move::Clear() {
    currentTarget = nullptr;
    movement().StopMovement(StopReason::AIAgentDestroyedAction);
}

void AI_Move::Repath() {
    if (currentTarget) FindPath(*currentTarget);
    repathCountdown = repathTime;
}

} // namespace GameCore::Common::Game::AI::Actions
