#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <cstdint>

namespace GameCore::Common::Game {

/// Where a lagging client may be showing another player: a segment from a trailing end to that player's
/// position. Range checks measure to the whole segment.
///
/// As a cell its value is the line itself, and it notifies whenever an end moves.
class PositionLine final : public Cell<const PositionLine*> {
public:
    explicit PositionLine(std::int16_t playerId);

    const std::int16_t PlayerId; ///< instance id of the tracked player
    float Speed = 0;             ///< of the tracked player
    float Delay = 0;             ///< seconds until the trailing end follows

    void SetPosition(Point point);  ///< both ends
    void MovePosition(Point point); ///< only the head
    /// Pulls the trailing end up to the head without notifying.
    void Reset();
    void Update(float deltaTime);

    Point OldPosition() const { return tail; }
    bool IsPoint() const { return head == tail; }
    float GetDistanceTo(Point point) const;

private:
    void Notify() { value(this); }

    Point head;
    Point tail;
    float delayTimer = 0;
};

} // namespace GameCore::Common::Game
