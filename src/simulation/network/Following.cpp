/*
 * Rebuilds a running match from its start message and the local copy of the map, then sets its
 * clock going. The message supplies the objects and players, the map supplies the places, and the
 * two are joined by unique id. The order in Start matters: the later steps work on what the
 * earlier ones have put into the level.
 */
#include "simulation/network/Following.h"

#include "simulation/match/ServerRaycaster.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"
#include "tools/Extensions.h"

#include <stdexcept>

namespace GameCore::Common::Game::Multiplayer::Following {
namespace {

using Tools::Extensions::FirstMatch;

// Searches by the received objects, so a map object that the message lacks is passed over, while a
// received object that the map lacks throws.
void PlaceAll(const auto& received, const auto& ofMap) {
    for (GameInstance* object : received) {
        const auto placed =
            FirstMatch(ofMap, [=](const auto& other) { return other->uniqueId == object->uniqueId; });
        if (!placed) throw std::runtime_error("The map has no place for " + object->ToString());
        object->spawnPoint = placed->spawnPoint;
    }
}

void PlaceMapObjects(Level& level, const Data::LevelData& map) {
    level.mapSize = map.map;
    level.spawnPoints = map.spawnPoints;
    PlaceAll(level.generators(), map.generators);
    PlaceAll(level.doors(), map.doors);
    PlaceAll(level.cages(), map.cages);
    PlaceAll(level.gates(), map.gates);
    PlaceAll(level.exits(), map.exits);
}

PlayerObject& RequireUser(const Level& level, std::int64_t userId) {
    if (!level.maniac()) throw std::runtime_error("The start message lacks the maniac");
    PlayerObject* const user = FirstMatch(
        level.players(), [=](const PlayerObject* player) { return player->playerData()->userId == userId; });
    if (!user) throw std::runtime_error("The start message lacks the local player");
    return *user;
}

} // namespace

PlayerObject& Start(
    Level& level, const Events::StartGameMessage& message, const Data::LevelData& map, std::int64_t userId) {
    // Comes first, since placing the objects and finding the user both search the lists of the
    // level.
    level.Deserialize(message);
    PlaceMapObjects(level, map);
    PlayerObject& me = RequireUser(level, userId);
    // Set before InitAll, so the flag already holds while the objects initialize.
    me.isLocal = true;

    level.InitDistancesAndVisibility(std::make_shared<ServerRaycaster>());
    level.InitAll();
    // Scheduled work advances by the same delta as the clock. The lambda refers to the level, so
    // the connection is stored in the level's own tails.
    level.timer.tickStream.Listen([&level](float delta) { level.scheduler.Update(delta); })
        .AddTo(level.tails);
    level.timer.Reset();
    return me;
}

} // namespace GameCore::Common::Game::Multiplayer::Following
