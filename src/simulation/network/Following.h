#pragma once

#include "simulation/fwd.h"

#include <cstdint>

namespace GameCore::Common::Game::Multiplayer::Following {

/// Builds and starts, in an empty level, the copy of a match that runs elsewhere. The caller then ticks the
/// level's clock, passes each update to `ApplyUpdate`, and sends the inputs of the returned local player.
///
/// The message doesn't say where the map objects stand, so `map` must be the host's. Throws a
/// std::runtime_error if the message doesn't fit the map, or lacks the maniac or the user.
PlayerObject&
Start(Level& level, const Events::StartGameMessage& message, const Data::LevelData& map, std::int64_t userId);

} // namespace GameCore::Common::Game::Multiplayer::Following
