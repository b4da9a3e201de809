#pragma once

#include <cstdint>
#include <string>

namespace GameCore::Common::Game::Stats {

/// What a player can achieve in a match. The numbers are known to the backend.
enum class PlayerStat : std::int32_t {
    None = 0,
    SurvivorHeal = 1,
    SurvivorFree = 2,
    SurvivorRepair = 3,
    SurvivorOpenGate = 4,
    SurvivorEscape = 5,
    SurvivorEscapeOther = 6,
    SurvivorWin = 7,
    SurvivorNoWounds = 8,
    SurvivorFreeSelf = 9,
    ManiacHit = 101,
    ManiacCatch = 102,
    ManiacKill = 103,
    ManiacDoor = 104,
    ManiacGenerator = 105,
    ManiacWin = 106,
    ManiacGate = 107,
    ManiacBreakGenerator = 108,
    ManiacCriticalHit = 109,
};

/// Returns the enumerator's name, or the number of a statistic that this build doesn't know.
std::string ToText(PlayerStat stat);

} // namespace GameCore::Common::Game::Stats
