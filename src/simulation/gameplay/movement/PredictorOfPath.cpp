/*
 * Extrapolates a remote player's position from its accepted states. PredictState projects the
 * newest state ahead along its direction and stores the result with a turning angle; PredictedPath
 * then extends that result in equal steps, turning by the angle each time. A path can have more
 * than one point only after a second state was accepted, because the first one predicts just its
 * own position.
 */
#include "simulation/gameplay/movement/PredictorOfPath.h"

#include "engine/core/math/Numbers.h"

#include <cmath>

namespace GameCore::Common::Game {

namespace {

constexpr float smoothCoefficient = 0.5f;

Point GetPredictionPoint(Point from, std::int16_t direction, float distance) {
    return from + Point::FromAngle(direction) * distance;
}

/// How far the player has walked during the latency; without a latency, as far as in its last step.
float PredictedDistance(const RemotePlayerState& state, Point before, std::optional<std::uint32_t> rtt) {
    // Speed 5, rtt 100 and a state RTT of 80 give 5 * (100 + 40) / 1000 = 0.7. The halving is done
    // in whole milliseconds.
    if (rtt) return state.Speed * static_cast<float>(*rtt + state.RTT / 2) / 1000;
    if (state.RTT != 0) return state.Speed * static_cast<float>(state.RTT) * 0.5f / 1000;
    return state.Position.Distance(before);
}

} // namespace

std::optional<PredictedPoint>
PredictorOfPath::PredictState(const RemotePlayerState& state, std::optional<std::uint32_t> currentRtt) {
    Point predicted = state.Position;
    if (previous) {
        // A rejected state leaves the stored state, prediction and angle untouched, so callers can
        // still compare against the last accepted one.
        if (previous->TickId >= state.TickId || previous->Position == state.Position) return std::nullopt;
        const float distance = PredictedDistance(state, previous->Position, currentRtt);
        predicted = GetPredictionPoint(state.Position, state.Direction, distance);
        CalculateSmoothingAngle(state.Position - previous->Position, predicted - state.Position);
    }
    previous = state;
    lastPredicationState = {predicted, state.Direction};
    return lastPredicationState;
}

std::vector<PredictedPoint> PredictorOfPath::PredictedPath(std::size_t count) const {
    std::vector<PredictedPoint> path{lastPredicationState};
    if (!previous || lastPredicationState.point == previous->Position) return path;
    const float stepLength = lastPredicationState.point.Distance(previous->Position);
    while (path.size() < count) {
        // Turns first and then steps, so each point stores the direction in which it was reached.
        const std::int16_t direction = ConvertDirectionToAngle(path.back().direction);
        path.push_back({GetPredictionPoint(path.back().point, direction, stepLength), direction});
    }
    return path;
}

void PredictorOfPath::CalculateSmoothingAngle(Point moved, Point predicted) {
    const float radians = std::acos(Point::Dot(moved, predicted) / (moved.Length() * predicted.Length()));
    smoothingAngle = Engine::Truncate(radians * smoothCoefficient);
}

std::int16_t PredictorOfPath::ConvertDirectionToAngle(std::int16_t direction) const {
    if (smoothingAngle == 0) return direction;
    // One correction is enough for a direction within a single turn. 360 + 1 becomes 1, while 359
    // + 1 stays 360.
    const std::int32_t turned = direction + smoothingAngle;
    return static_cast<std::int16_t>(turned > 360 ? turned - 360 : turned < 0 ? turned + 360 : turned);
}

} // namespace GameCore::Common::Game
