#pragma once

#include "simulation/objects/MapPoint.h"
#include "simulation/players/PlayerState.h"

namespace GameCore::Data {

/// A footprint, which the views make and hand to the player who sees it. No level registers it.
class Step final : public MapPoint {
public:
    PlayerObject* player = nullptr;          ///< who left it
    PlayerState state = PlayerState::Normal; ///< of that player at the time
    float time = 0;                          ///< seconds left
    float rotation = 0;                      ///< degrees
    bool flip = false;                       ///< the right foot

    void Update(float delta) override { time -= delta; }
};

} // namespace GameCore::Data
