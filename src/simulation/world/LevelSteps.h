#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <vector>

namespace GameCore::Common::Game {

/// The survivors' fresh footsteps, as far as the rules care: whether the maniac stands on one. The footprints
/// that are shown are `Step`s.
class LevelSteps {
public:
    /// The marks age with the clock of the maniac's level.
    LevelSteps(const PlayerObject& hunter, float distance);

    /// Lays a mark, unless it is near the maniac's spawn point.
    void SpawnStep(Point position, float liveTime);
    void Dispose();

    Cell<bool> ManiacOnAnyStep;

private:
    struct Mark {
        Point position;
        float timeLeft;
    };

    void Tick(float delta);
    void CheckManiac();

    const PlayerObject& maniac;
    const float triggerDistance;
    std::vector<Mark> marks;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game
