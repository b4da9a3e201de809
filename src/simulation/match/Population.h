#pragma once

#include "simulation/fwd.h"

#include <memory>
#include <vector>

/// Puts the objects of a new match into its level. The order of the calls decides their instance ids.
namespace GameCore::Common::Game::Population {

using Users = std::vector<std::shared_ptr<Data::PlayerData>>;

/// Throws unless there is a maniac, and a spawn point for every user.
void RequirePlayable(const Users& users, const Data::LevelData& map);

void AddPlayers(Level& level, const Users& users);
void AddMapObjects(Level& level, const Data::LevelData& map);
/// Moves the player to a random free spawn point of its role, and marks that as taken.
void ProcessSpawn(PlayerObject& player);
/// Adds a drop for each item that the player brings. An item that this build doesn't know is logged and left
/// out.
void InitPlayerItems(PlayerObject& player);

} // namespace GameCore::Common::Game::Population
