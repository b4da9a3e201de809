#pragma once

#include "simulation/match/PlayerData.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Random;
}

/// Makes the records of the bots that fill a room.
namespace GameSimulation::Core::Lobby::LobbyBot {

using ::GameCore::Data::PlayerData;
using ::GameCore::Data::Role;

/// Returns the process-wide random source of these functions.
Engine::Random& Generator();

std::shared_ptr<PlayerData>
CreateBot(Role role, std::int32_t level, std::int32_t actorNr, std::string name, std::int32_t aiLevel);
/// For a lobby, which chooses a bot's level near that of the waiting players.
std::shared_ptr<PlayerData> CreateBot(
    std::int32_t baseParameterForSearchPlayers,
    const std::vector<std::string>& nicknames,
    std::int32_t botActorNr,
    bool isManiac);
/// Turns the record itself into a bot, and returns it.
std::shared_ptr<PlayerData>
CreateBot(std::shared_ptr<PlayerData> playerData, std::int32_t actorNr, std::int32_t aiLevel);

/// Appends random items: more and better ones at higher AI levels.
void AddItemsToBot(PlayerData& player);

} // namespace GameSimulation::Core::Lobby::LobbyBot
