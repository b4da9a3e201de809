/*
 * Turns a statistic into text for the log warning and the exception message in PlayerStats,
 * through a switch that returns each enumerator's own spelling. A new enumerator needs its own
 * case here, or it is shown as a bare number.
 */
#include "simulation/properties/PlayerStat.h"

namespace GameCore::Common::Game::Stats {

std::string ToText(PlayerStat stat) {
    switch (stat) {
    case PlayerStat::None:
        return "None";
    case PlayerStat::SurvivorHeal:
        return "SurvivorHeal";
    case PlayerStat::SurvivorFree:
        return "SurvivorFree";
    case PlayerStat::SurvivorRepair:
        return "SurvivorRepair";
    case PlayerStat::SurvivorOpenGate:
        return "SurvivorOpenGate";
    case PlayerStat::SurvivorEscape:
        return "SurvivorEscape";
    case PlayerStat::SurvivorEscapeOther:
        return "SurvivorEscapeOther";
    case PlayerStat::SurvivorWin:
        return "SurvivorWin";
    case PlayerStat::SurvivorNoWounds:
        return "SurvivorNoWounds";
    case PlayerStat::SurvivorFreeSelf:
        return "SurvivorFreeSelf";
    case PlayerStat::ManiacHit:
        return "ManiacHit";
    case PlayerStat::ManiacCatch:
        return "ManiacCatch";
    case PlayerStat::ManiacKill:
        return "ManiacKill";
    case PlayerStat::ManiacDoor:
        return "ManiacDoor";
    case PlayerStat::ManiacGenerator:
        return "ManiacGenerator";
    case PlayerStat::ManiacWin:
        return "ManiacWin";
    case PlayerStat::ManiacGate:
        return "ManiacGate";
    case PlayerStat::ManiacBreakGenerator:
        return "ManiacBreakGenerator";
    case PlayerStat::ManiacCriticalHit:
        return "ManiacCriticalHit";
    }
    // Reached by values without a case. PlayerStats::Init casts configured ids to PlayerStat
    // unchecked, so such a value can occur: an id of 42 gives "42". Without a default label,
    // compilers can warn about an enumerator that the switch misses.
    return std::to_string(static_cast<std::int32_t>(stat));
}

} // namespace GameCore::Common::Game::Stats
