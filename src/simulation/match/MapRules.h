#pragma once

#include "engine/core/math/Bounds.h"
#include "simulation/fwd.h"

/// What the match does when something happens to a map object. The subscriptions end with the level.
namespace GameCore::Common::Game::MapRules {

/// Returns the box that opening the gate frees on the path graph.
Engine::Bounds PassageOf(const Gate& gate);

void AnnounceExplosions(Level& level);
/// An opened gate activates its exit, and lets the bots through once it has swung open.
void OpenWaysBehindGates(Level& level);

} // namespace GameCore::Common::Game::MapRules
