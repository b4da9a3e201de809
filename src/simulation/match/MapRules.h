#pragma once

#include "simulation/fwd.h"

/// What the match does when something happens to a map object. The subscriptions end with the level.
namespace GameCore::Common::Game::MapRules {

void AnnounceExplosions(Level& level);
/// An opened gate activates its exit, and lets the bots through once it has swung open.
void OpenWaysBehindGates(Level& level);

} // namespace GameCore::Common::Game::MapRules
