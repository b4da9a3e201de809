#pragma once

#include "simulation/fwd.h"

namespace GameCore::Common::Game::Multiplayer::EventDelivery {

/// Hands a received event to the object that it concerns. An event of an unknown type is skipped; one that is
/// malformed, or names no object of the right class, is logged and skipped.
void Deliver(const Level& level, const Events::GameEventInfo& info);

} // namespace GameCore::Common::Game::Multiplayer::EventDelivery
