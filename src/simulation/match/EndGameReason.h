#pragma once

#include <cstdint>

namespace GameSimulation::Core {

/// Why the match ended for a player. The numbers travel in the end message.
enum class EndGameReason : std::int32_t { PlayerLeft, Escaped, Dead, ManiacLeft, NoAliveSurvivors };

} // namespace GameSimulation::Core
