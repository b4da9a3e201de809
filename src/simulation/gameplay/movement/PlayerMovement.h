#pragma once

#include "engine/core/Routine.h"
#include "reactive/cells/Cell.h"
#include "simulation/gameplay/movement/IMovementValidator.h"
#include "simulation/gameplay/movement/IPathfinder.h"
#include "simulation/gameplay/movement/PlayerPath.h"
#include "simulation/gameplay/movement/PositionLine.h"
#include "tools/logging/LogSettings.h"

#include <any>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

namespace GameCore::Common::Game {

class RemoteFollower;

enum class StopReason {
    ArrivedAtPathEndPoint,
    ChoseAnotherPath,
    UsedJoystick,
    AIAgentMovementLocked,
    AIAgentDestroyedAction,
};

/// Simulates the position and facing of one player, who walks toward a target point and takes further ones
/// from a path. On the server the result is written to the player's replicated position and rotation.
///
/// Orders are ignored before `Start` and after `Stop`.
class PlayerMovement {
public:
    static constexpr float LookAheadSeconds = 0.25f; ///< by which a walk anticipates movement

    explicit PlayerMovement(PlayerObject& owner);
    ~PlayerMovement();

    void Start();
    void Stop() { isRunning = false; }
    Engine::Routine StopCoro(float seconds);
    void Dispose();

    /// Walks to a point. Returns true only if the request has to wait until the current target is reached.
    bool Input(Point point);
    /// Walks a prepared path. Returns false if the movement isn't running.
    bool Input(const BasePath& request);
    /// Walks to where the ability can be used on the target, and uses it there. Returns as for a point.
    bool Input(Abilities::BaseAbility& ability, GameInstance& useTarget);
    /// Walks straight at a point, as the joystick steers.
    void SetFinalTarget(Point point);
    void StopMovement(StopReason reason);

    void SetRotation(std::int16_t degrees);
    void SetPosition(Point point);
    /// Sets the position and announces the jump on `forceUpdate`.
    void ForceUpdate(Point point);
    /// Jumps and stops there.
    void Teleport(Point point);

    const ICell<Point>& localPosition() const { return position; }
    const ICell<std::int16_t>& localRotation() const { return rotation; } ///< degrees
    const ICell<Point>& CurrentTarget() const { return target; }          ///< empty if there is none
    const ICell<bool>& KnowPosition() const { return positionKnown; }
    bool IsRunning() const { return isRunning; }
    bool waiting() const { return isWaiting; } ///< for a path
    bool followingPath() const { return isWaiting || HasTarget(); }
    bool StillMoving() const;
    /// Returns where the player will be after that time.
    Point GetAheadPoint(float seconds) const;
    /// Returns where a new path is to start: a little ahead, but not around a corner, which would be cut.
    Point GetPathStart() const;
    /// Returns null for the player itself, and for everybody on a client.
    PositionLine* GetPosLineForPlayer(const GameInstance& other) const;
    PositionLine* GetPoslineForPlayer(std::int16_t instanceId) const;
    /// Returns the log channel of this copy of the player.
    GameSimulation::Utils::LogSettings GetPeerTypeLogSettings() const;

    /// Validates every step of every player in the process. The client installs its own for a match.
    static std::shared_ptr<IMovementValidator> movementValidator;
    static void ResetMovementValidator();

    std::shared_ptr<IPathfinder> pathfinder;
    std::any Controller;      ///< the validator's cache for this player
    bool MovingInput = false; ///< the joystick is held
    Stream<Point> forceUpdate;
    std::vector<Door*> DoorsOnPath; ///< of a maniac bot, in the order in which it meets them
    std::vector<std::unique_ptr<PositionLine>> OtherPlayersPosLines;

private:
    void TrackOtherPlayers();
    void FaceTargets();
    void ConnectSyncedState();
    void SyncPosition();

    bool WalkTo(Point point);
    bool RequestOrDefer(const BasePath& request);
    void OnPathFound(std::span<const Point> points);
    void FindDoorsOnPath(std::span<const Point> points);
    void CommitToTarget();
    bool EndCommitment();

    Engine::Routine MoveToTargetLocalCoro();
    void Step(float deltaTime);
    float StepTowardTarget(float budget, float deltaTime);
    bool CanMove() const;
    bool HasTarget() const { return !path.IsEmpty() || !target.value().empty(); }

    PlayerObject& player;
    bool isRunning = false;
    Cell<Point> position;
    Cell<std::int16_t> rotation;
    Cell<Point> target{Point::Empty};
    Cell<bool> positionKnown{true};
    PlayerPath path;
    bool isWaiting = false;
    /// Keeps a bot from turning on the spot: it reaches its current target before it asks for another path.
    bool cannotSeekPath = false;
    std::optional<BasePath> pendingPath;      // the latest request made meanwhile
    float stillMoving = 0;                    // seconds for which the player still counts as walking
    std::unique_ptr<RemoteFollower> follower; // of a remote copy
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game
