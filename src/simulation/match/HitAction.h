#pragma once

#include "engine/core/Routine.h"
#include "simulation/players/HitInfo.h"

namespace GameCore::Common::Game::HitAction {

/// Wounds the target of a hit, and stuns it if it was wounded already or the hit is instant.
Engine::Routine Process(Data::HitInfo hit);

} // namespace GameCore::Common::Game::HitAction
