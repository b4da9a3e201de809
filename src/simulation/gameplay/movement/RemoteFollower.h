#pragma once

#include "engine/core/Routine.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/gameplay/movement/PredictorOfPath.h"

#include <cstdint>
#include <vector>

namespace GameCore::Common::Game {

/// Moves the copy of another machine's player: along the points predicted from each received state, and a
/// little faster when it lags behind.
class RemoteFollower {
public:
    static constexpr float syncDistance = 3; ///< a copy that is farther off snaps to the synced position

    /// Follows from now on. The movement is the player's, and owns this object.
    RemoteFollower(PlayerObject& copy, PlayerMovement& owner);

    void DropTarget() { finalTarget = Point::Empty; }

    /// Returns the step with which the copy reaches its target together with the player, or the given one if
    /// no such step exists. `rtt` is in milliseconds.
    static float ModifySpeed(float step, float localDistance, float remoteDistance, std::uint32_t rtt);

private:
    void InitializePredictedPath();
    bool HasStopped(const RemotePlayerState& state) const;
    void DropPassedPoints();
    void SetupTargetState();

    Engine::Routine MoveToTargetRemoteCoro();
    void Step(float deltaTime);
    void AdjustSpeed(float step, float distance);
    void OnTargetReached();
    void ReportSpeed(bool moved) const;
    Point position() const;

    PlayerObject& player;
    PlayerMovement& movement;
    PredictorOfPath predictorOfPath;
    std::vector<PredictedPoint> predictedPath; ///< still to be walked
    Point finalTarget = Point::Empty;
    float curSpeedMod = 0;              ///< the share by which it is faster than the player
    bool maxSpeedNeedsModified = false; ///< from a prediction until its first point is reached
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game
