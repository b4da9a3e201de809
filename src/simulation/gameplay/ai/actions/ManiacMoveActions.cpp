/*
 * Chooses whom or what a maniac walks to, and when it lets go. IsPrey is the shared test for a
 * survivor worth chasing, and the follow actions apply it both to the pick and during the walk.
 * AI_PursuitSurvivor adds a time limit for a survivor out of range, AI_FollowSteps takes its
 * target from footprints, and AI_PatrolExits remembers its last gate.
 */
#include "simulation/gameplay/ai/actions/ManiacMoveActions.h"

#include "config/CharacterData.h"
#include "simulation/gameplay/ai/AITargetPicker.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/items/ManiacItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/world/Level.h"
#include "tools/Extensions.h"

#include <ranges>

namespace GameCore::Common::Game::AI::Actions {

using Tools::Extensions::FirstMatch;

namespace {

constexpr float patrolledGateDistance = 2;

bool IsOnItsFeet(const PlayerObject& survivor) {
    return survivor.CheckState(PlayerState::Normal, PlayerState::Wounded);
}

bool IsPrey(const PlayerObject* survivor) {
    return IsOnItsFeet(*survivor) && !survivor->playerEffects->HasEffect<Effects::InvisibilityEffect>() &&
        !survivor->IsBetweenSomeGateAndExit();
}

} // namespace

bool AI_FollowSurvivor::CheckTarget(const GameInstance& target) const {
    return IsPrey(static_cast<const PlayerObject*>(&target));
}

void AI_FollowSurvivor::FindPath(const GameInstance& target) {
    const PlayerMovement& fleeing = *static_cast<const PlayerObject&>(target).playerMovement;
    movement().Input(fleeing.GetAheadPoint(PlayerMovement::LookAheadSeconds));
}

GameInstance* AI_FollowNearestSurvivor::GetTarget() {
    return AITargetPicker::GetNearest(level.survivors(), IsPrey, player.GetPosition());
}

GameInstance* AI_FollowRandomSurvivor::GetTarget() {
    return AITargetPicker::GetRandom(level.survivors(), IsPrey, level.random);
}

void AI_PursuitSurvivor::Process() {
    UseItem<Items::Spear, Items::ThrowingKnife, Items::Stone>();
    // Nearness stands in for sight: an update within the vision distance refills the 5 seconds, so
    // the chase is given up after 5 seconds in a row out of range.
    unseen.Update(currentTarget && IsNear(*currentTarget), deltaTime());
    AI_FollowSurvivor::Process();
}

GameInstance* AI_PursuitSurvivor::GetTarget() {
    return FirstMatch(level.survivors(), [this](const PlayerObject* survivor) {
        return IsNear(*survivor) && IsPrey(survivor);
    });
}

void AI_PursuitSurvivor::PrepareInner() {
    AI_FollowSurvivor::PrepareInner();
    // Refilled at every start, so that a timer that ran out in an earlier chase can't end this one
    // at once.
    unseen.Restart();
}

bool AI_PursuitSurvivor::IsNear(const GameInstance& target) const {
    return player.Distance(target) <= player.data().visionDistance();
}

GameInstance* AI_GoToSurvivor::GetTarget() {
    // IsPrey counts only for this pick. CheckTarget keeps its default, so the walk goes on even if
    // the survivor is knocked down or turns invisible meanwhile.
    return AITargetPicker::GetRandom(level.survivors(), IsPrey, level.random);
}

void AI_FollowSteps::Process() {
    // Chosen anew in each update: when no fresh footprint is in sight the target becomes null, and
    // finished then ends the walk.
    currentTarget = GetTarget();
    AI_Move::Process();
}

GameInstance* AI_FollowSteps::GetTarget() {
    // Searches from the back of the list. Once a survivor is being followed only that one's steps
    // count, so a crossing trail doesn't divert the bot; without a target, anyone's steps will do.
    const auto newest = FirstMatch(std::views::reverse(player.steps), [this](const auto& step) {
        const bool isOnTrail = !currentTarget || step->player == currentTarget;
        return step->time > 0 && isOnTrail && IsOnItsFeet(*step->player) && IsSeen(*step);
    });
    return newest ? newest->player : nullptr;
}

GameInstance* AI_PatrolExits::GetTarget() {
    // Skips the gate of the last pick, so with two gates the walks alternate between them. With a
    // single gate, every second pick finds none and resets lastGate, after which that gate can be
    // picked again.
    lastGate = FirstMatch(level.gates(), [this](const Gate* gate) { return gate != lastGate; });
    return lastGate;
}

bool AI_PatrolExits::CheckTarget(const GameInstance& target) const {
    return player.Distance(target) > patrolledGateDistance;
}

} // namespace GameCore::Common::Game::AI::Actions
