/*
 * Builds the player records of bots. The two outer CreateBot overloads make a record with
 * NewRecord and pass it to the third, which marks it as a bot, derives its skills and role, and
 * calls AddItemsToBot last, because the items depend on the AI level and the side. Every roll here
 * comes from the one Generator.
 */
#include "simulation/rooms/LobbyBot.h"

#include "engine/core/Random.h"
#include "tools/Extensions.h"

#include <algorithm>
#include <array>
#include <utility>

namespace GameSimulation::Core::Lobby::LobbyBot {
namespace {

using ::GameCore::Data::AIRole;
namespace Extensions = ::GameCore::Tools::Extensions;

constexpr std::int32_t MaxLobbyBotLevel = 30;
constexpr std::int32_t LeaguesPerLevel = 3;

struct Equipment {
    std::int32_t minItems;
    std::int32_t maxItems;
    std::int32_t itemLevel;
};

/// From AI level 1 on.
constexpr std::array<Equipment, 9> EquipmentByAILevel{
    {{0, 0, 1}, {1, 1, 1}, {1, 1, 3}, {1, 2, 5}, {2, 2, 5}, {2, 3, 9}, {3, 3, 11}, {3, 4, 13}, {4, 4, 15}}};
// Both pools have six entries, so they are arrays of the same type and one reference in
// AddItemsToBot can bind to either.
constexpr std::array SurvivorItemPool{2, 3, 4, 5, 7, 8};
constexpr std::array ManiacItemPool{101, 102, 103, 106, 107, 108};

// The side is recorded only through the character id, which is drawn from a separate range for
// each side. A level of 12 gives league 36.
std::shared_ptr<PlayerData>
NewRecord(std::int64_t userId, bool isManiac, std::int32_t level, std::string name) {
    const auto record = std::make_shared<PlayerData>();
    record->userId = userId;
    record->characterId = isManiac ? Generator().Next(101, 103) : Generator().Next(1, 7);
    record->level = level;
    record->league = level * LeaguesPerLevel;
    record->username = std::move(name);
    return record;
}

} // namespace

Engine::Random& Generator() {
    static Engine::Random random;
    return random;
}

std::shared_ptr<PlayerData>
CreateBot(Role role, std::int32_t level, std::int32_t actorNr, std::string name, std::int32_t aiLevel) {
    const std::int32_t userId = Generator().Next(1, 10000);
    return CreateBot(NewRecord(userId, role == Role::Maniac, level, std::move(name)), actorNr, aiLevel);
}

std::shared_ptr<PlayerData> CreateBot(
    std::int32_t baseParameterForSearchPlayers,
    const std::vector<std::string>& nicknames,
    std::int32_t botActorNr,
    bool isManiac) {
    // Clamped after the roll: a base of 1 with a roll of -3 gives -2, which becomes level 1.
    const std::int32_t level =
        std::clamp(baseParameterForSearchPlayers + Generator().Next(-3, 3), 1, MaxLobbyBotLevel);
    // The actor number doubles as the user id, so bots with different actor numbers can share a
    // room: Room::AddPlayer refuses a user id that is seated already.
    const auto record = NewRecord(botActorNr, isManiac, level, Extensions::Random(nicknames));
    return CreateBot(record, botActorNr, Generator().Next(1, isManiac ? 9 : 4));
}

std::shared_ptr<PlayerData>
CreateBot(std::shared_ptr<PlayerData> playerData, std::int32_t actorNr, std::int32_t aiLevel) {
    PlayerData& bot = *playerData;
    bot.actorNr = actorNr;
    bot.isBot = true;
    // Integer division: level 7 gives skill level 3.
    bot.skillLevel = bot.level / 2;
    bot.aiLevel = aiLevel;
    bot.aiRole = bot.IsManiac() ? AIRole::Maniac : static_cast<AIRole>(Generator().Next(1, 5));
    bot.ready = ::GameCore::Data::PlayerReadyState::GameReady;
    AddItemsToBot(bot);
    return playerData;
}

void AddItemsToBot(PlayerData& player) {
    // An AI level outside 1 to 9 has no row in the table, so the bot gets no items.
    if (player.aiLevel < 1 || player.aiLevel > std::ssize(EquipmentByAILevel)) return;
    const Equipment& equipment = EquipmentByAILevel[static_cast<std::size_t>(player.aiLevel - 1)];
    const auto& pool = player.IsManiac() ? ManiacItemPool : SurvivorItemPool;
    // The + 1 treats the upper bound of Next as exclusive. AI level 4 has the row {1, 2, 5}: one
    // or two items of level 5. Each pick is independent, so an item can occur twice.
    for (auto left = Generator().Next(equipment.minItems, equipment.maxItems + 1); left > 0; --left) {
        player.items.push_back({.item = Extensions::Random(pool), .count = 1, .level = equipment.itemLevel});
    }
}

} // namespace GameSimulation::Core::Lobby::LobbyBot
