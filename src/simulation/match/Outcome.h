#pragma once

#include "simulation/fwd.h"
#include "simulation/match/EndGameReason.h"

namespace GameSimulation::Core {

/// How a match ends for one player.
struct Outcome {
    /// That of leaving now: a loss, unless the match is decided for the player.
    static Outcome Of(const ::GameCore::Data::PlayerObject& player);

    bool isDecided() const { return reason != EndGameReason::PlayerLeft; }

    bool win = false;
    EndGameReason reason = EndGameReason::PlayerLeft;
};

} // namespace GameSimulation::Core
