#pragma once

#include "config/Map.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameCore {
struct LobbyTicket;
}

/// What the profile and the preferences decide about a match on this device.
namespace GameCore::MatchChoices {

/// The record of the local player, with its character's equipment.
std::shared_ptr<Data::PlayerData> LocalPlayer(const LobbyTicket& ticket);
/// Returns the first unlocked map that this device hasn't played and marks it as played, or else a random
/// one.
Data::Maps::Map ChooseMap();
/// The AI level of a bot. `isManiac` is the side of the local player.
int GetBotLevel(bool isManiac, bool botIsManiac);

} // namespace GameCore::MatchChoices
