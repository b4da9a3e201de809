/*
 * Two drivers share the predicted path, the current target and the speed modifier. Level updates
 * rebuild the path whenever the predictor accepts the synced state, and a coroutine walks the copy
 * towards the target on each scheduler update. Reaching a target takes the next point from the
 * path; once the path is used up, the copy has no target until another state supplies one.
 */
#include "simulation/gameplay/movement/RemoteFollower.h"

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/Hit.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game {

namespace {

constexpr std::size_t predictedPointsCount = 7;
constexpr float followDistance = 1.5f; // from here on the copy hurries
constexpr float reachedDistance = 0.01f;
constexpr float DIST_TO_START_MOVING_FROM_ABILITY = 2;

} // namespace

RemoteFollower::RemoteFollower(PlayerObject& copy, PlayerMovement& owner) : player(copy), movement(owner) {
    // Both callbacks use this object, so their connections are collected in it.
    player.level->UpdateApplied.Listen([this](std::uint32_t) { InitializePredictedPath(); })
        .AddTo(connections);
    player.level->scheduler.StartCoroutine(MoveToTargetRemoteCoro())->AddTo(connections);
}

Point RemoteFollower::position() const { return movement.localPosition().value(); }

void RemoteFollower::InitializePredictedPath() {
    const RemotePlayerState state{
        .Position = player.GetPosition(),
        .Direction = player.rotation.value(),
        .Speed = player.speed.value(),
        .TickId = player.TickId.value(),
        .RTT = player.RTT.value()};
    // Has to be asked before PredictState, which returns nothing for a standing player and for a
    // stale state alike. Only a newer tick at the same position drops the path; a repeated tick
    // leaves the copy walking.
    if (HasStopped(state)) {
        predictedPath.clear();
        DropTarget();
    } else if (predictorOfPath.PredictState(state, player.playerRelay->RTT.value())) {
        predictedPath = predictorOfPath.PredictedPath(predictedPointsCount);
        DropPassedPoints();
        SetupTargetState();
        maxSpeedNeedsModified = true;
    }
}

bool RemoteFollower::HasStopped(const RemotePlayerState& state) const {
    const auto& previous = predictorOfPath.previousRemotePlayerState();
    return previous && previous->TickId < state.TickId && previous->Position == state.Position;
}

void RemoteFollower::DropPassedPoints() {
    const float distance = position().Distance(predictedPath.front().point);
    while (predictedPath.size() > 1) {
        // Mirrors the copy's distance beyond the first point, in the direction of the second. A
        // copy 1 short of the first point is 2 away from `ahead`, so the point stays; a copy 1
        // past it is 0 away, so the point is dropped. The last point is kept in any case, since
        // SetupTargetState reads the front.
        const Point ahead = predictedPath[0].point + Point::FromAngle(predictedPath[1].direction) * distance;
        if (distance < position().Distance(ahead)) return;
        predictedPath.erase(predictedPath.begin());
    }
}

void RemoteFollower::SetupTargetState() {
    const Abilities::BaseAbility* const ability = player.playerAbilities->CurrentAbility.value();
    const Point usedAt = player.playerAbilities->CurrentAbilityTargetPoint.value();
    const bool isAtWork = ability && !usedAt.empty();
    // Near the spot where an ability is being used, the copy keeps its present target and the path
    // is not consumed.
    if (isAtWork && player.Distance(usedAt) <= DIST_TO_START_MOVING_FROM_ABILITY) return;

    const PredictedPoint next = predictedPath.front();
    predictedPath.erase(predictedPath.begin());
    finalTarget = next.point;
    // During an ability other than a Hit the rotation is left alone, and only the target changes.
    if (!isAtWork || dynamic_cast<const Abilities::Hit*>(ability)) movement.SetRotation(next.direction);
}

Engine::Routine RemoteFollower::MoveToTargetRemoteCoro() {
    while (movement.IsRunning()) {
        Step(player.level->timer.deltaTime());
        co_yield player.level->scheduler.WaitUpdate();
    }
}

void RemoteFollower::Step(float deltaTime) {
    if (finalTarget.empty()) {
        curSpeedMod = 0;
        return ReportSpeed(false);
    }
    Point delta = finalTarget - position();
    const float distance = delta.Length();
    // A snap takes up the whole step: nothing is walked and no speed is sent.
    if (distance > syncDistance) movement.ForceUpdate(player.GetPosition());
    if (distance >= syncDistance) return;

    const float step = deltaTime * player.speed.value();
    AdjustSpeed(step, distance);
    // A step of 0.1 with a modifier of 0.5 asks for at most 0.15. The validator decides how much
    // of that is applied.
    const Point allowed = PlayerMovement::movementValidator->ValidateMovement(
        player, delta.Limit(step * (curSpeedMod + 1)), deltaTime, movement.Controller);
    movement.SetPosition(position() + allowed);
    if (position().Distance(finalTarget) <= reachedDistance) OnTargetReached();
    // Uses the distance from before the move, so the step that arrives still counts as movement.
    ReportSpeed(distance > 0);
}

void RemoteFollower::AdjustSpeed(float step, float distance) {
    // Close to the target the modifier is kept while more points follow, and cleared on the last
    // stretch.
    if (distance < followDistance) {
        if (predictedPath.empty()) curSpeedMod = 0;
    } else if (maxSpeedNeedsModified) {
        const float remoteDistance =
            predictorOfPath.previousRemotePlayerState()->Position.Distance(finalTarget) / 2;
        curSpeedMod = ModifySpeed(step, distance, remoteDistance, player.playerRelay->RTT.value());
    } else {
        curSpeedMod = step;
    }
}

float RemoteFollower::ModifySpeed(float step, float localDistance, float remoteDistance, std::uint32_t rtt) {
    const std::uint32_t wholeSecondsOneWay = rtt / 2000;
    // A step of 0.1, a local distance of 2 and a remote distance of 1 give 2 * 0.1 / 1 = 0.2 for
    // an rtt below 2000, which counts as 0 whole seconds. A negative quotient falls back to the
    // step.
    const float modified =
        localDistance * step / (remoteDistance - step * static_cast<float>(wholeSecondsOneWay));
    return modified >= 0 ? modified : step; // also for NaN
}

void RemoteFollower::OnTargetReached() {
    maxSpeedNeedsModified = false;
    predictedPath.empty() ? DropTarget() : SetupTargetState();
}

void RemoteFollower::ReportSpeed(bool moved) const {
    // Sends the player's own speed, without the catch-up modifier.
    player.speedStream.Send(moved || movement.StillMoving() ? player.speed.value() : 0);
}

} // namespace GameCore::Common::Game
