/*
 * Judges how the match stands for a player at the moment of the call, by the first case that
 * applies.
 */
#include "simulation/match/Outcome.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameSimulation::Core {

Outcome Outcome::Of(const ::GameCore::Data::PlayerObject& player) {
    using enum EndGameReason;
    const auto& level = *player.level;
    // A single escape is enough to make it a loss for the maniac, though a decided one.
    if (player.IsManiac() && level.noAlive()->value())
        return {level.escapedSurvivors()->value() == 0, NoAliveSurvivors};
    if (player.isEscaped->value()) return {true, Escaped};
    if (player.isDead->value()) return {false, Dead};
    return {};
}

} // namespace GameSimulation::Core
