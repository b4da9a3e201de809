#include "standin/backend/rules/Inventory.h"

#include "config/AdItems.h"

#include <algorithm>

namespace Standin::Inventory {
namespace {

constexpr int StockSlots = 12; // further items wait in higher slots until the client moves them

/// The two stocks are of different generated types.
void WithStock(Player& player, bool ofManiac, auto action) {
    if (ofManiac)
        action(*player.user.mutable_itemsmaniac());
    else
        action(*player.user.mutable_itemssurvivor());
}

auto* StackOf(auto& slots, int itemId) {
    const auto found = std::ranges::find(slots, itemId, [](const auto& slot) { return slot.value().id(); });
    return found == slots.end() ? nullptr : &*found;
}

void Remove(auto& slots, const auto* slot) {
    if (slot) slots.erase(std::ranges::find(slots, slot, [](const auto& each) { return &each; }));
}

} // namespace

void Add(Player& player, int itemId, int count) {
    if (count <= 0) return;
    if (player.ItemLevel(itemId) == 0) Messages::Set(*player.user.mutable_itemlevels(), itemId, 1);
    WithStock(player, IsManiacId(itemId), [&](auto& stock) {
        auto* stack = StackOf(stock, itemId);
        for (int slot = 1; !stack; ++slot) {
            if (!Messages::Find(stock, slot)) stack = &Messages::Add(stock, slot, {});
        }
        stack->mutable_value()->set_id(itemId);
        stack->mutable_value()->set_count(stack->value().count() + count);
    });
}

void Spend(Player& player, int itemId) {
    WithStock(player, IsManiacId(itemId), [&](auto& stock) {
        auto* const stack = StackOf(stock, itemId);
        Require(stack, Refusal::NotAvailable, "The player has no such item");
        stack->mutable_value()->set_count(stack->value().count() - 1);
        if (stack->value().count() > 0) return;
        Remove(stock, stack);
        for (auto& character : *player.user.mutable_characters()) {
            auto& equipment = *character.mutable_value()->mutable_items();
            Remove(equipment, StackOf(equipment, itemId));
        }
    });
}

bool IsStocked(int itemId) { return !GameCore::Data::AdItems::Contains(itemId); }

int DrawItem(const Player& player, bool forManiac, std::int64_t occasion) {
    std::vector<int> candidates;
    for (const auto& item : player.config.items()) {
        if (IsManiacId(item.key()) == forManiac && IsStocked(item.key())) candidates.push_back(item.key());
    }
    return candidates.at(player.Draw(occasion, candidates.size()));
}

void MoveItem(Player& player, const Rest::User::MoveItem& request) {
    const int inventory = request.charbegin();
    Require(
        (inventory == 0 || inventory == 100) && request.charend() == inventory,
        Refusal::Malformed,
        "Items move within one stock");
    Require(request.slotend() >= 1 && request.slotend() <= StockSlots, Refusal::Malformed, "No such slot");
    WithStock(player, IsManiacId(inventory), [&](auto& stock) {
        auto* const from = Messages::Find(stock, request.slotbegin());
        auto* const to = Messages::Find(stock, request.slotend());
        Require(from, Refusal::NotAvailable, "The slot is empty");
        if (to) to->set_key(request.slotbegin());
        from->set_key(request.slotend());
    });
}

void SetItem(Player& player, const Rest::User::SetItem& request) {
    Rest::StateCharacter& character = player.Character(request.char_());
    Require(
        request.slot() >= 1 && request.slot() <= character.slots(), Refusal::Locked, "The slot is locked");
    auto& equipment = *character.mutable_items();
    Remove(equipment, Messages::Find(equipment, request.slot()));
    if (request.item() == 0) return;

    WithStock(player, IsManiacId(character.id()), [&](auto& stock) {
        Require(StackOf(stock, request.item()), Refusal::NotAvailable, "The player has no such item");
    });
    Remove(equipment, StackOf(equipment, request.item()));
    Messages::Add(equipment, request.slot(), {}).mutable_value()->set_id(request.item());
}

void UnlockSlot(Player& player, const Rest::User::UnlockCharacterSlot& request) {
    Rest::StateCharacter& character = player.Character(request.id());
    const auto& price = Lookup(player.config.slotprices(), character.slots() + 1, Refusal::NotAvailable);
    Require(character.level() >= price.unlocklevel(), Refusal::Locked, "The character's level is too low");
    player.PayGold(price.goldprice());
    character.set_slots(character.slots() + 1);
}

} // namespace Standin::Inventory
