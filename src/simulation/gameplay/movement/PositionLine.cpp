/*
 * Keeps a segment whose head jumps to each new position while its tail waits out a delay and then
 * closes in at the tracked speed, so distance checks cover the stretch between them.
 */
#include "simulation/gameplay/movement/PositionLine.h"

namespace GameCore::Common::Game {

// The cell's value is the same pointer each time, so an equality check would see no change.
PositionLine::PositionLine(std::int16_t playerId) : Cell(this), PlayerId(playerId) { checkEquality = false; }

void PositionLine::SetPosition(Point point) {
    head = point;
    Reset();
    Notify();
}

void PositionLine::MovePosition(Point point) {
    head = point;
    Notify();
}

void PositionLine::Reset() {
    tail = head;
    delayTimer = Delay;
}

void PositionLine::Update(float deltaTime) {
    if (IsPoint()) return;
    const bool lags = Delay != 0 && Speed != 0;
    if (lags && delayTimer > 0) {
        delayTimer -= deltaTime;
        return;
    }
    const float step = Speed * deltaTime;
    // With Speed 4 and deltaTime 0.25 the tail advances by 1. A gap of 1 or less is closed by
    // Reset, which also rearms the delay.
    if (lags && step < tail.Distance(head)) {
        tail = tail + (head - tail).SetLength(step);
    } else {
        Reset();
    }
    Notify();
}

float PositionLine::GetDistanceTo(Point point) const {
    return IsPoint() ? head.Distance(point) : Point::GetDistanceFromLineSegmentToPoint(tail, head, point);
}

} // namespace GameCore::Common::Game
