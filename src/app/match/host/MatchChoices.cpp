/*
 * Settles what a match starts with: the local player's data, the map and the level of the bots.
 * Everything is read from the current profile, but ChooseMap also writes to the preferences, so
 * calling it again can give another map.
 */
#include "app/match/host/MatchChoices.h"

#include "app/match/host/MultiplayerCarrier.h"
#include "backend/profile/Profile.h"
#include "config/AdItems.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "simulation/match/PlayerData.h"
#include "tools/Extensions.h"

#include <algorithm>

namespace GameCore::MatchChoices {
namespace {

using Data::Profile;

constexpr int TeamMateLevel = 5;

// Slots count from 1, and an empty one still gets a default entry, so slot 3 is always at index 2.
// AddGift relies on these entries to find a free place.
std::vector<Data::ItemSlot> Equipment(Data::ProfileModel::Character& character) {
    std::vector<Data::ItemSlot> items;
    for (int slot = 1; slot <= character.Slots().value(); ++slot) {
        Data::ItemSlot& carried = items.emplace_back();
        const auto item = character.Inventory().Get(slot).Object().value();
        if (!item) continue;
        carried.item = item->Id();
        carried.count = item->Count().value();
        // An item whose stored level is 0 still counts as level 1.
        carried.level = std::max(1, Profile::Current().GetItemLevelCell(item->Id()).value());
        carried.unlimited = item->Unlimited().value();
    }
    return items;
}

// The gift takes the first free slot, marked by item 0, and which flag grants it depends on the
// player's side. With all slots full there is no gift.
void AddGift(Data::PlayerData& player) {
    const Profile& profile = Profile::Current();
    const bool hasGift = (player.IsManiac() ? profile.MassacrePotion() : profile.GoldenLockpick()).value();
    const auto empty = std::ranges::find(player.items, 0, &Data::ItemSlot::item);
    if (hasGift && empty != player.items.end())
        *empty = {.item = Data::AdItems::Of(player.role()), .count = 1, .level = 1};
}

} // namespace

std::shared_ptr<Data::PlayerData> LocalPlayer(const LobbyTicket& ticket) {
    Profile& profile = Profile::Current();
    Data::ProfileModel::Character& character = profile.Characters().Get(ticket.characterId);

    const auto player = std::make_shared<Data::PlayerData>();
    player->actorNr = 1;
    player->userId = ticket.userId;
    // The search is case-sensitive: "player123" is shown as "Player", while "Player1" stays as it
    // is.
    player->username = ticket.username.find("player") == std::string::npos ? ticket.username : "Player";
    player->characterId = ticket.characterId;
    player->league = ticket.league;
    player->level = ticket.level;
    player->skillLevel = ticket.skillLevel;
    player->slots = character.Slots().value();
    player->goldLimit = profile.DailyGoldAvailable().value();
    player->hasGoldenLockpick = profile.GoldenLockpick().value();
    player->ready = Data::PlayerReadyState::LobbyReady;
    player->aiLevel = 1;
    player->aiRole = player->IsManiac() ? Data::AIRole::Maniac : Data::AIRole::Engineer;
    player->items = Equipment(character);
    // Must follow Equipment, whose result it fills in.
    AddGift(*player);
    return player;
}

Data::Maps::Map ChooseMap() {
    Engine::Preferences& preferences = Engine::Preferences::Current();
    // The cap keeps a profile with a higher number from choosing a map that doesn't exist.
    const int unlocked = std::min(Profile::Current().UnlockedMaps().value(), Data::Maps::Count);
    for (int map = 1; map <= unlocked; ++map) {
        const std::string key = "map" + std::to_string(map);
        // Maps not yet played come first, in order. With 3 unlocked and the keys of 1 and 2 set,
        // map 3 is returned and marked, and later calls fall through to the random choice.
        if (preferences.Has(key)) continue;
        Engine::LogInfo("map chosen because of first time");
        preferences.SetInt(key, 1);
        preferences.Save();
        return Data::Maps::Map{map};
    }
    Engine::LogInfo("map chosen because of random");
    // The lower bound of 1 covers a profile without unlocked maps, which gets map 1. With 3
    // unlocked the result is 1, 2 or 3.
    return Data::Maps::Map{1 + Tools::Extensions::SharedRandom().Next(std::max(unlocked, 1))};
}

// The Maniac and Survivor settings are picked by isManiac, not by the bot's side. For a maniac
// botIsManiac doesn't matter; for a survivor, bots on the same side have the fixed level 5 and
// only the maniac bot follows the profile.
int GetBotLevel(bool isManiac, bool botIsManiac) {
    const Profile& profile = Profile::Current();
    if (isManiac)
        return profile.IsDynamicBotLevel ? profile.BotLevelManiac().value() : profile.OfflineBotLevelManiac;
    if (!botIsManiac) return TeamMateLevel;
    return profile.IsDynamicBotLevel ? profile.BotLevelSurvivor().value() : profile.OfflineBotLevelSurvivor;
}

} // namespace GameCore::MatchChoices
