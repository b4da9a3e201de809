/*
 * Walks one player toward targets and keeps its position in step with the synced one. An order
 * either sets the target directly or requests a path; OnPathFound stores the points, and Step
 * takes them one by one as the target and spends each update's distance on them. Copies other than
 * the local player's can be committed to their current target, which holds a new request back
 * until EndCommitment issues it. Start connects the listeners and picks a RemoteFollower or the
 * stepping coroutine; Dispose takes both down.
 */
#include "simulation/gameplay/movement/PlayerMovement.h"

#include "engine/core/math/Numbers.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/movement/BasePathfinder.h"
#include "simulation/gameplay/movement/RemoteFollower.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/objects/Door.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace GameCore::Common::Game {

using Abilities::AbilityStates;

namespace {

constexpr float STILL_MOVING = 0.1f;    // seconds
constexpr float arrivalDistance = 0.5f; // a nearer point needs no path
constexpr float minSyncDistance = 1.5f; // the drift at which the server snaps to the synced position
constexpr float minFacingDistance = 0.01f;
constexpr float doorClearance = 0.7f; // how far before a closed door a maniac bot stops

// Without an anchor the user goes to the nearest edge of the target's footprint, and to its
// position only if it has no footprint.
Point UsePosition(
    const Abilities::BaseAbility& ability, const GameInstance& target, const PlayerObject& user) {
    if (ability.useAnchorPoint()) return target.GetAnchor(user);
    const auto footprint = target.Rect();
    return footprint ? footprint->GetNearestEdgePoint(user.GetPosition()) : target.GetPosition();
}

// Door states are read at the time of the call, so a door that opens or breaks stops blocking
// without a new path.
bool CrossesClosedDoor(const std::vector<Door*>& doors, Point from, Point to) {
    return std::ranges::any_of(doors, [=](const Door* door) {
        return !door->opened->value() && !door->destructed->value() && door->Intersect(from, to);
    });
}

/// Who goes elsewhere gives up a walk to a target, and a use that would go on repeating.
void InterruptForWalk(Abilities::PlayerAbilities& abilities) {
    Abilities::BaseAbility* const ability = abilities.CurrentAbility.value();
    const AbilityStates state = abilities.CurrentAbilityState.value();
    if (state == AbilityStates::MovingToUsePosition) {
        abilities.CancelMovingToUsePosition();
    } else if (ability && state == AbilityStates::Using && ability->repeatable()) {
        ability->Cancel(true);
    }
}

} // namespace

std::shared_ptr<IMovementValidator> PlayerMovement::movementValidator =
    std::make_shared<BaseMovementValidator>();

void PlayerMovement::ResetMovementValidator() {
    movementValidator = std::make_shared<BaseMovementValidator>();
}

PlayerMovement::PlayerMovement(PlayerObject& owner)
    : pathfinder(std::make_shared<BasePathfinder>()), player(owner) {}

// Defined here because the header only declares RemoteFollower, and destroying the unique_ptr
// needs the complete type.
PlayerMovement::~PlayerMovement() = default;

void PlayerMovement::Start() {
    if (std::exchange(isRunning, true)) return;
    Level& level = *player.level;
    // The starting values are set before the listeners below are connected, so taking them over
    // doesn't count as movement.
    position.value(player.GetPosition());
    rotation.value(level.random.GetRandomAngle());
    target.value(Point::Empty);

    if (player.isServer()) TrackOtherPlayers();
    position.OnChanged([this] { stillMoving = STILL_MOVING; }).AddTo(connections);
    level.timer.tickStream.Listen([this](float delta) { stillMoving -= delta; }).AddTo(connections);
    FaceTargets();
    ConnectSyncedState();
    // A remote copy is moved by its follower and never runs Step; the coroutine serves the others
    // and ends with the connections.
    if (player.isRemote()) {
        follower = std::make_unique<RemoteFollower>(player, *this);
    } else {
        level.scheduler.StartCoroutine(MoveToTargetLocalCoro())->AddTo(connections);
    }
}

Engine::Routine PlayerMovement::StopCoro(float seconds) {
    co_yield player.level->scheduler.WaitSeconds(seconds);
    Stop();
}

void PlayerMovement::Dispose() {
    // Stopping first makes orders that arrive during the teardown do nothing. The path is cleared
    // directly below because StopMovement returns early once the movement isn't running.
    Stop();
    connections.Dispose();
    follower = nullptr;
    path.Clear();
    Controller.reset();
}

void PlayerMovement::TrackOtherPlayers() {
    for (PlayerObject* other : player.level->players()) {
        if (other == &player) continue;
        // The listeners keep a reference to the line, which stays valid when the vector grows
        // because each line is allocated on its own.
        PositionLine& line =
            *OtherPlayersPosLines.emplace_back(std::make_unique<PositionLine>(other->instanceId));
        line.SetPosition(other->GetPosition());
        other->speed.Bind([&line](float speed) { line.Speed = speed; }).AddTo(connections);
        other->position.ListenUpdates([&line](Point to) { line.MovePosition(to); }).AddTo(connections);
        other->playerMovement->forceUpdate.Listen([&line](Point to) { line.SetPosition(to); })
            .AddTo(connections);
        const auto setDelay = [&line](std::uint32_t rtt) { line.Delay = static_cast<float>(rtt) / 1000 * 2; };
        player.playerRelay->RTT.Bind(setDelay).AddTo(connections);
    }
}

void PlayerMovement::FaceTargets() {
    const auto choose = [this](Point walkedTo, Point usedAt) {
        // The point of the current ability wins over the walk, unless the joystick is held.
        return usedAt.empty() || MovingInput ? walkedTo : usedAt;
    };
    const auto face = [this](Point point) {
        // An empty point leaves the last facing as it is, and a point closer than 0.01 gives no
        // usable direction.
        if (point.empty() || position.value().Distance(point) < minFacingDistance) return;
        SetRotation(
            static_cast<std::int16_t>(Engine::Truncate(std::nearbyint(position.value().Direction(point)))));
    };
    Merge(target, player.playerAbilities->CurrentAbilityTargetPoint, choose)
        ->ListenUpdates(face)
        .AddTo(connections);
}

void PlayerMovement::ConnectSyncedState() {
    const auto publishPosition = [this](Point point) {
        // Only the server's own players and bots publish their position. For the server's copy of
        // a remote human the synced position is the reference, and writing to it would hide the
        // drift that SyncPosition measures.
        if (player.isServer() && (player.isLocal || player.IsBot())) player.position.value(point);
        SyncPosition();
    };
    position.ListenUpdates(publishPosition).AddTo(connections);
    player.position.OnChanged([this] { SyncPosition(); }).AddTo(connections);

    if (player.isServer()) {
        rotation.Bind([this](std::int16_t degrees) { player.rotation.value(degrees); }).AddTo(connections);
    } else if (player.isRemote()) {
        const auto followKnown = [this](bool isUnknown) {
            positionKnown.value(!isUnknown);
            // A position that has just become known is taken over at once, however small the drift
            // is.
            if (!isUnknown) ForceUpdate(player.GetPosition());
        };
        player.position.Unknown.Bind(followKnown).AddTo(connections);
    }
}

void PlayerMovement::SyncPosition() {
    if (player.isLocal) return;
    // On the server a drift of 1.4 is tolerated and one of 1.6 snaps to the synced position; a
    // client uses the follower's own limit.
    const float tolerated = player.isServer() ? minSyncDistance : RemoteFollower::syncDistance;
    if (player.Distance(position.value()) > tolerated) ForceUpdate(player.GetPosition());
}

bool PlayerMovement::Input(Point point) {
    // Only a plain order interrupts. The walk to an ability's target calls WalkTo directly, or it
    // would cancel the very use it belongs to.
    if (isRunning) InterruptForWalk(*player.playerAbilities);
    return WalkTo(point);
}

bool PlayerMovement::WalkTo(Point point) {
    if (!isRunning || player.stunned.value()) return false;
    // A point 0.4 away becomes the target itself, while one 0.6 away goes through the path finder.
    if (position.value().Distance(point) > arrivalDistance)
        return RequestOrDefer(pathfinder->ConstructPath(GetPathStart(), point, PathType::Simple));
    CommitToTarget();
    StopMovement(StopReason::ArrivedAtPathEndPoint);
    target.value(point);
    return false;
}

bool PlayerMovement::Input(const BasePath& request) {
    if (isRunning) RequestOrDefer(request);
    return isRunning;
}

bool PlayerMovement::Input(Abilities::BaseAbility& ability, GameInstance& useTarget) {
    Abilities::PlayerAbilities& abilities = *player.playerAbilities;
    if (!isRunning || !(player.isLocal || player.IsBot()) || !abilities.AllowUseAbility->value())
        return false;

    // The use position is computed anew at each call, from where the target and the player are
    // then. The lambda holds references, so the ability and the target must outlive it.
    const auto walk = [this, &ability, &useTarget] {
        return WalkTo(UsePosition(ability, useTarget, player));
    };
    Abilities::IAbilityTargetStatus* const status = ability.GetAbilityTargetStatus(&useTarget);
    // Without a status that lets the player come closer and trigger, he just walks there.
    if (status && status->CanGetCloserAndTrigger()->value()) {
        const auto arrive = [this] { StopMovement(StopReason::ArrivedAtPathEndPoint); };
        abilities.StartMovingToUsePosition(&ability, &useTarget, arrive, walk);
    }
    return walk();
}

void PlayerMovement::SetFinalTarget(Point point) {
    if (!isRunning) return;
    target.value(point);
    path.Clear();
}

void PlayerMovement::StopMovement(StopReason reason) {
    // A committed copy ignores the stop, so a caller that must stop it has to clear cannotSeekPath
    // first, as Teleport does.
    if (!isRunning || cannotSeekPath) return;
    DoorsOnPath.clear();
    // The joystick steers by setting the target, so the target stays and only the path is dropped.
    if (reason == StopReason::UsedJoystick) {
        InterruptForWalk(*player.playerAbilities);
    } else {
        target.value(Point::Empty);
        if (follower) follower->DropTarget();
    }
    path.Clear();
}

void PlayerMovement::SetRotation(std::int16_t degrees) {
    if (isRunning) rotation.value(degrees);
}

void PlayerMovement::SetPosition(Point point) {
    if (isRunning) position.value(point);
}

void PlayerMovement::ForceUpdate(Point point) {
    if (!isRunning) return;
    // Set before the announcement, so listeners of forceUpdate already find the new position.
    position.value(point);
    forceUpdate.Send(point);
}

void PlayerMovement::Teleport(Point point) {
    ForceUpdate(point);
    // What the player was committed to, or had asked for, belongs to the old place.
    cannotSeekPath = isWaiting = false;
    pendingPath.reset();
    StopMovement(StopReason::ArrivedAtPathEndPoint);
}

bool PlayerMovement::StillMoving() const {
    // The local player counts as moving while the joystick is held, a remote copy for 0.1 s after
    // its last change of position. A copy that is neither reports false.
    return player.isLocal ? MovingInput : player.isRemote() && stillMoving > 0;
}

Point PlayerMovement::GetAheadPoint(float seconds) const {
    return path.GetPointAfter(player.speed.value() * seconds, position.value(), target.value());
}

Point PlayerMovement::GetPathStart() const {
    if (target.value().empty()) return position.value();
    // At speed 4 the start lies at most 4 * 0.25 = 1 ahead; with the target 0.6 away it is the
    // target itself.
    return position.value() +
        (target.value() - position.value()).Limit(player.speed.value() * LookAheadSeconds);
}

PositionLine* PlayerMovement::GetPosLineForPlayer(const GameInstance& other) const {
    return GetPoslineForPlayer(other.instanceId);
}

PositionLine* PlayerMovement::GetPoslineForPlayer(std::int16_t instanceId) const {
    for (const auto& line : OtherPlayersPosLines) {
        if (line->PlayerId == instanceId) return line.get();
    }
    return nullptr;
}

GameSimulation::Utils::LogSettings PlayerMovement::GetPeerTypeLogSettings() const {
    using enum GameSimulation::Utils::LogSettings;
    return player.isServer() ? Server : player.isLocal ? Local : Remote;
}

/// Returns true if the request was deferred.
bool PlayerMovement::RequestOrDefer(const BasePath& request) {
    if (cannotSeekPath) {
        pendingPath = request;
        return true;
    }
    isWaiting = true;
    pathfinder->FindPath(player, request, [this](std::span<const Point> points) { OnPathFound(points); });
    return false;
}

void PlayerMovement::OnPathFound(std::span<const Point> points) {
    // A path that arrives after a stop or a teleport is dropped here, since Teleport clears
    // isWaiting.
    if (!isRunning || !std::exchange(isWaiting, false)) return;
    // Has to be asked before the new path is assigned, which would make HasTarget true even for a
    // player who stood still.
    if (HasTarget()) CommitToTarget();
    if (player.IsManiac() && (player.IsBot() || player.playerData()->isBot)) FindDoorsOnPath(points);
    path.Assign(points);
    // With the target empty, the next step takes the first point of the new path.
    target.value(Point::Empty);
    if (player.IsBot()) AStarCarrier::IncBotsReceivedPaths();
}

void PlayerMovement::FindDoorsOnPath(std::span<const Point> points) {
    DoorsOnPath.clear();
    Point from = position.value(); // the path starts a little ahead, which may be behind a door
    for (const Point to : points) {
        for (Door* door : player.level->doors()) {
            // Open doors are listed too, as they may be closed by the time the bot gets there.
            if (!door->destructed->value() && door->Intersect(from, to)) DoorsOnPath.push_back(door);
        }
        from = to;
    }
}

void PlayerMovement::CommitToTarget() {
    // The local player is never committed, so his new orders are requested at once.
    cannotSeekPath = !player.isLocal;
    pendingPath.reset();
}

/// Returns true if that has issued a deferred request.
bool PlayerMovement::EndCommitment() {
    // Must be cleared before the request is issued, or RequestOrDefer would only defer it again.
    // The start is replaced too, as the player has walked on since.
    cannotSeekPath = false;
    auto request = std::exchange(pendingPath, std::nullopt);
    if (!request) return false;
    request->From = position.value();
    return Input(*request);
}

Engine::Routine PlayerMovement::MoveToTargetLocalCoro() {
    Level& level = *player.level;
    while (isRunning) {
        // The server's copy of a remote human steps at every other update.
        if (!player.isLocal && !player.IsBot()) co_yield level.scheduler.WaitUpdate();
        Step(level.timer.deltaTime());
        co_yield level.scheduler.WaitUpdate();
    }
}

void PlayerMovement::Step(float deltaTime) {
    float budget = player.speed.value() * deltaTime;
    // The validator doesn't stop bots, so one that can't break a door yet has to wait before it.
    const Point ahead = path.GetPointAfter(doorClearance, position.value(), target.value());
    if (CrossesClosedDoor(DoorsOnPath, position.value(), ahead)) budget = 0;

    bool moved = false;
    // One update may pass several points: with a budget of 0.5 and a target 0.3 away, the other
    // 0.2 goes toward the next point.
    while (budget > 0 && HasTarget() && CanMove()) {
        moved = true;
        budget = StepTowardTarget(budget, deltaTime);
    }
    if (!CanMove()) {
        // Cleared so that a player who is held doesn't count as walking for the rest of the 0.1 s.
        stillMoving = 0;
        player.speedStream.Send(0);
        return;
    }
    // Reached when there is no target or when a door blocks the way; a deferred request is let
    // through then, so a waiting bot can be sent elsewhere.
    if (!moved) EndCommitment();
    player.speedStream.Send(moved || stillMoving > 0 ? player.speed.value() : 0);
}

/// Returns the distance that the player may still walk in this update.
float PlayerMovement::StepTowardTarget(float budget, float deltaTime) {
    if (target.value().empty()) target.value(path.GetPointAndStep());
    const Point from = position.value();
    const Point to = target.value();
    const Point step = (to - from).Limit(budget);
    const Point allowed = movementValidator->ValidateMovement(player, step, deltaTime, Controller);

    // Only the local player is held to the validator's answer. When it shortens his step, he gives
    // up this target and the rest of the budget.
    if (player.isLocal && allowed.Length() < step.Length() - 1e-4f) {
        position.value(from + allowed);
        target.value(Point::Empty);
        return 0;
    }
    const float remaining = from.Distance(to);
    if (remaining > budget) {
        position.value(from + step);
        return 0;
    }
    position.value(to);
    target.value(Point::Empty);
    // A request just issued starts at this position, so the rest of the budget is given up instead
    // of walking away from it. A rest under 1e-6 counts as spent.
    return EndCommitment() || budget - remaining < 1e-6f ? 0 : budget - remaining;
}

bool PlayerMovement::CanMove() const {
    return !player.isRecovering() && player.startTimer.value() <= 1e-5f &&
        player.playerAbilities->AllowMovement->value();
}

} // namespace GameCore::Common::Game
