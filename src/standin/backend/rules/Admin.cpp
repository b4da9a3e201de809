#include "standin/backend/rules/Admin.h"

#include "config/Map.h"
#include "standin/backend/rules/Inventory.h"
#include "standin/backend/rules/Workshop.h"

namespace Standin::Admin {

void AddCurrency(Player& player, const Rest::Admin::AddCurrency& request) {
    player.AddGold(request.gold());
    player.AddSilver(request.silver());
    player.AddExperience(request.exp());
}

void ClearInventory(Player& player) {
    player.user.clear_itemssurvivor();
    player.user.clear_itemsmaniac();
    for (auto& character : *player.user.mutable_characters()) character.mutable_value()->clear_items();
}

void UnlockAll(Player& player) {
    for (const auto& character : player.config.characters()) player.UnlockCharacter(character.key());
    for (const auto& item : player.config.items()) {
        if (Inventory::IsStocked(item.key())) Inventory::Add(player, item.key(), 10);
    }
    while (player.user.survivorworkbenches_size() < player.config.workbenches_size())
        Workshop::AddBench(player, false);
    while (player.user.maniacworkbenches_size() < player.config.workbenches_size())
        Workshop::AddBench(player, true);
    player.user.set_unlockedmaps(GameCore::Data::Maps::Count);
}

void SkipTime(Player& player, const Rest::Admin::SkipTime& request) {
    Require(request.seconds() >= 0, Refusal::Malformed, "Time only goes forward");
    player.account.set_skippedseconds(player.account.skippedseconds() + request.seconds());
}

} // namespace Standin::Admin
