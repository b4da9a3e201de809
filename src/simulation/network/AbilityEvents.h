#pragma once

#include "simulation/fwd.h"

/// The events with which a host reports a player's use of an ability. What is null is sent as id 0.
namespace GameCore::Common::Game::Multiplayer::AbilityEvents {

using Abilities::BaseAbility;

Events::GameEventInfo Use(const BaseAbility& ability, const GameInstance* target, const GameInstance* source);
/// The use that is running, for a receiver who has missed its start.
Events::GameEventInfo RunningUse(const BaseAbility& ability, const PlayerObject& receiver);
Events::GameEventInfo Refusal(const PlayerObject& player);
Events::GameEventInfo
End(const PlayerObject& player, const BaseAbility* ability, const GameInstance* target, bool isDone);

} // namespace GameCore::Common::Game::Multiplayer::AbilityEvents
