#include "simulation/gameplay/ai/actions/AI_Move.h"

#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/ai/actions/ManiacAbilityActions.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Door.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>

namespace GameCore::Common::Game::AI::Actions {

namespace {

constexpr float distanceToDoor = 1.5f;
constexpr float doorPassedDistance = 0.3f;

} // namespace

void AI_Move::Process() {
    if (IsDoorInTheWay() && TryBreakDoor()) return;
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

/// Also forgets the doors that the bot has passed.
bool AI_Move::IsDoorInTheWay() {
    std::vector<Door*>& doors = movement().DoorsOnPath;
    std::erase_if(doors, [this](Door* door) {
        return door->opened->value() && player.Distance(*door) <= doorPassedDistance;
    });
    return std::ranges::any_of(doors, [this](Door* door) {
        return !door->opened->value() && player.Distance(*door) <= distanceToDoor;
    });
}

/// Returns false while the bot can't: when it is silenced, or busy with a hit.
bool AI_Move::TryBreakDoor() {
    auto* const action = controller.FindAction<AI_DestroyDoor>();
    if (!action || !action->Check()) return false;
    controller.ForceStartAction(*action);
    return true;
}

} // namespace GameCore::Common::Game::AI::Actions
