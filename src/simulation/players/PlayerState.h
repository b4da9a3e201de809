#pragma once

#include "simulation/fwd.h"

namespace GameCore::Data {

/// A player's condition. Of those that its effects claim, the largest holds.
enum class PlayerState { Normal, Adrenaline, Wounded, Stunned, Locked, Dead, Escaped, Disconnected };

enum class PlayerActivity { Idle, Free, Heal, Repair, Open };

} // namespace GameCore::Data
