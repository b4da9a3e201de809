/*
 * Checks that a match can be played, and then fills its level from the users' records and the map.
 * AddPlayers wraps each record in a PlayerObject, and AddMapObjects adds the map's objects with a
 * spread-out choice of generators. ProcessSpawn and InitPlayerItems handle one player at a time
 * and read its role and items from that record, so the player must already belong to a level.
 */
#include "simulation/match/Population.h"

#include "config/Config.h"
#include "engine/core/Make.h"
#include "engine/core/text/Format.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/match/SpreadObjects.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelData.h"

#include <algorithm>
#include <stdexcept>

namespace GameCore::Common::Game::Population {
namespace {

using Data::Role;

// Every role but Maniac shares the Survivor spawn points.
Data::SpawnType SpawnTypeOf(Role role) {
    return role == Role::Maniac ? Data::SpawnType::Maniac : Data::SpawnType::Survivor;
}

void AddAll(Level& level, const auto& objects) {
    for (const auto& object : objects) level.AddInstance(object);
}

// A map with fewer generators than the match wants contributes all of them. Otherwise a random,
// spread-out choice is made.
SpreadObjects::Objects ChooseGenerators(const Data::LevelData& map) {
    const SpreadObjects::Objects all(map.generators.begin(), map.generators.end());
    if (std::ssize(all) < Level::generatorsTotal) return all;
    return SpreadObjects::InitObjectsSpreaded(all, Level::generatorsTotal);
}

// Null for an id that isn't configured, which lets InitPlayerItems log the item and go on with the
// next.
std::shared_ptr<Items::BaseItem> CreateKnownItem(std::int32_t id) {
    return Data::Config::Inst().GetItemById(id) ? Items::ItemFactory::CreateItem(id) : nullptr;
}

// Links the two both ways: the drop's entity holds the shared pointer, while the item gets a raw
// pointer back. The entity is set last, when count, limit and level are already in place.
std::shared_ptr<DropObject> DropOf(const std::shared_ptr<Items::BaseItem>& item, const Data::ItemSlot& slot) {
    const auto drop = Engine::Make<DropObject>();
    item->level = slot.level;
    item->dropObject = drop.get();
    drop->count.value(slot.count);
    drop->unlimited.value(slot.unlimited);
    drop->itemLevel.value(slot.level);
    drop->entity.value(item);
    return drop;
}

} // namespace

void RequirePlayable(const Users& users, const Data::LevelData& map) {
    // An empty list of users fails here too.
    if (std::ranges::none_of(users, &Data::PlayerData::IsManiac)) {
        throw std::logic_error("A match can't start without a maniac");
    }
    for (const Role role : EnumValues(Role())) {
        const auto players = std::ranges::count(users, role, &Data::PlayerData::role);
        // With three Survivor points and four players of a survivor role, 3 >= 4 is false and the
        // match is refused before anything is added.
        const auto spots = std::ranges::count(map.spawnPoints, SpawnTypeOf(role), &Data::SpawnData::type);
        if (spots >= players) continue;
        throw std::runtime_error(
            Engine::Format("The map has {0} spawn points for {1} players of role {2}", spots, players, role));
    }
}

void AddPlayers(Level& level, const Users& users) {
    for (const auto& user : users) {
        const auto player = Engine::Make<PlayerObject>();
        player->playerDataState.value(user);
        player->isLocal = user->userId == Data::Config::OfflineUserId;
        level.AddInstance(player);
    }
}

void AddMapObjects(Level& level, const Data::LevelData& map) {
    // Only the generators are a selection; the other objects of the map all go in.
    AddAll(level, ChooseGenerators(map));
    AddAll(level, map.doors);
    AddAll(level, map.cages);
    AddAll(level, map.gates);
    AddAll(level, map.exits);
}

void ProcessSpawn(PlayerObject& player) {
    // The result is dereferenced unchecked, so RequirePlayable must have accepted these users and
    // this map. It is held by reference because the mark below has to reach the level's own spawn
    // point, or a second player could be put on the same spot.
    Data::SpawnData& spot =
        *player.level->GetRandomSpawnPoint(SpawnTypeOf(player.playerData()->role()), true);
    spot.ignore = true;
    player.position.value(spot.position);
}

void InitPlayerItems(PlayerObject& player) {
    const std::vector<Data::ItemSlot>& slots = player.playerData()->items;
    for (std::size_t index = 0; index < slots.size(); ++index) {
        const Data::ItemSlot& slot = slots[index];
        // An empty slot is skipped but still counted: with items in the first and third slots,
        // AddItem gets the indices 0 and 2.
        if (slot.item == 0 || slot.count == 0) continue;
        if (const auto item = CreateKnownItem(slot.item)) {
            // The drop joins the level first, so AddItem receives an item whose drop is already
            // there.
            player.level->AddInstance(DropOf(item, slot));
            player.playerItems->AddItem(*item, index);
        } else {
            player.Log(
                Engine::Format("[WARNING] {0} brings the unknown item {1}", player.ToString(), slot.item));
        }
    }
}

} // namespace GameCore::Common::Game::Population
