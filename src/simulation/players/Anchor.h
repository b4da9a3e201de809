#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

namespace GameCore::Data {

/// Tells when a player has stayed within a distance of one point for a time.
class Anchor {
public:
    Anchor(const PlayerObject& player, float time, float distance);

    const ICell<bool>& Active() const { return active; }
    /// Starts the time anew, at the same point.
    void Refresh();
    void Dispose() { connections.Dispose(); }

private:
    void OnMove(Point position);
    void OnTick(float delta);

    const float stillTime;
    const float radius;
    Point point;
    float timeLeft;
    Cell<bool> active;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
