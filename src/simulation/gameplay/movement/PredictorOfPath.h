#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

namespace GameCore::Common::Game {

/// The movement of a player on another machine, as received.
struct RemotePlayerState {
    Point Position;
    std::int16_t Direction = 0; ///< degrees
    float Speed = 0;
    std::uint32_t TickId = 0;
    std::uint32_t RTT = 0; ///< milliseconds
};

struct PredictedPoint {
    Point point;
    std::int16_t direction = 0;
};

/// Estimates where a remote player has got to while its state was on the way.
class PredictorOfPath {
public:
    /// Returns nothing for a stale state or one without movement. `currentRtt` is that of the receiver, if
    /// the state has made a second trip to get there.
    std::optional<PredictedPoint>
    PredictState(const RemotePlayerState& state, std::optional<std::uint32_t> currentRtt = {});
    /// Continues the last prediction to `count` points, or returns just that if it is no step ahead.
    std::vector<PredictedPoint> PredictedPath(std::size_t count) const;

    /// The last accepted state.
    const std::optional<RemotePlayerState>& previousRemotePlayerState() const { return previous; }

private:
    void CalculateSmoothingAngle(Point moved, Point predicted);
    std::int16_t ConvertDirectionToAngle(std::int16_t direction) const;

    std::optional<RemotePlayerState> previous;
    PredictedPoint lastPredicationState;
    std::int32_t smoothingAngle = 0; // degrees by which each further point turns
};

} // namespace GameCore::Common::Game
