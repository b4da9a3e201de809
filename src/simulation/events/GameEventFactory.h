#pragma once

#include "simulation/events/GameEvent.h"

#include <memory>

namespace GameCore::Multiplayer::GameEventFactory {

/// Returns a new event of the message's type, without its values; null for an unknown type.
std::unique_ptr<GameEvent> Create(const Events::GameEventInfo& info);

} // namespace GameCore::Multiplayer::GameEventFactory
