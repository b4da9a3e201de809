/*
 * Keeps each role's stock as a list of entries whose key is the cell and whose value is an item
 * with its count. Adding puts pieces on the item's stack or in the lowest free cell, which may lie
 * beyond StockSlots. MoveItem, BringIntoSight and FillFreeCells only change keys, in ways that
 * keep two stacks out of one cell. Equipment is a list per character that names items without
 * taking pieces from the stock, so Spend has to clear it when the last piece goes. DrawItems only
 * chooses; its result takes effect when a caller passes it to Add.
 */
#include "standin/backend/rules/Inventory.h"

#include "config/AdItems.h"
#include "engine/core/Contains.h"

#include <algorithm>
#include <limits>

namespace Standin::Inventory {
namespace {

/// The two stocks are of different generated types.
void WithStock(const Player& player, bool ofManiac, auto action) {
    // Though the player is const, the action gets a mutable stock. An action that only reads
    // should take it as const auto&, as ClaimedKinds does.
    if (ofManiac)
        action(*player.user.mutable_itemsmaniac());
    else
        action(*player.user.mutable_itemssurvivor());
}

// Works on a stock and on a character's equipment alike, since both hold ids in their values. Null
// if the item isn't there.
auto* StackOf(auto& slots, int itemId) {
    const auto found = std::ranges::find(slots, itemId, [](const auto& slot) { return slot.value().id(); });
    return found == slots.end() ? nullptr : &*found;
}

// Cells count from 1: with 1, 2 and 4 taken the result is 3. There is no upper limit, so a full
// stock of twelve gives 13, a waiting cell.
int FirstFreeSlot(const auto& slots) {
    int slot = 1;
    while (Messages::Find(slots, slot)) ++slot;
    return slot;
}

// The list erases by iterator, so the entry is looked up again by its address. Null is accepted,
// which lets callers pass on a failed search.
void Remove(auto& slots, const auto* slot) {
    if (slot) slots.erase(std::ranges::find(slots, slot, [](const auto& each) { return &each; }));
}

// Touches only level 0, so an item that was already upgraded keeps its level.
void Unlock(Player& player, int itemId) {
    if (player.ItemLevel(itemId) == 0) Messages::Set(*player.user.mutable_itemlevels(), itemId, 1);
}

} // namespace

void Add(Player& player, int itemId, int count) {
    if (count <= 0) return;
    Unlock(player, itemId);
    WithStock(player, IsManiacId(itemId), [&](auto& stock) {
        auto* stack = StackOf(stock, itemId);
        // A new entry starts with a count of 0, so the lines below serve new and existing stacks
        // alike.
        if (!stack) stack = &Messages::Add(stock, FirstFreeSlot(stock), {});
        stack->mutable_value()->set_id(itemId);
        stack->mutable_value()->set_count(stack->value().count() + count);
    });
}

void BringIntoSight(Player& player, const std::set<int>& itemIds) {
    // The largest int keeps waiting stacks and the requested items from being picked as long as
    // some other stack is in sight.
    const auto piecesToHide = [&](const auto& stack) {
        const bool mayHide = stack.key() <= StockSlots && !itemIds.contains(stack.value().id());
        return mayHide ? stack.value().count() : std::numeric_limits<int>::max();
    };
    for (const int itemId : itemIds) {
        WithStock(player, IsManiacId(itemId), [&](auto& stock) {
            auto* const waiting = StackOf(stock, itemId);
            if (!waiting || waiting->key() <= StockSlots) return;
            // The two stacks trade keys. If the item waits in cell 14 and the others in sight hold
            // 5, 2 and 9 pieces, the stack of 2 goes to 14 and the item takes its cell.
            auto& scarcest = *std::ranges::min_element(stock, {}, piecesToHide);
            const int cell = scarcest.key();
            scarcest.set_key(waiting->key());
            waiting->set_key(cell);
        });
    }
}

void Spend(Player& player, int itemId) {
    WithStock(player, IsManiacId(itemId), [&](auto& stock) {
        auto* const stack = StackOf(stock, itemId);
        Require(stack, Refusal::NotAvailable, "The player has no such item");
        stack->mutable_value()->set_count(stack->value().count() - 1);
        // While pieces remain, the equipment stays valid. Otherwise each character has to be
        // searched, as several can carry the same item.
        if (stack->value().count() > 0) return;
        Remove(stock, stack);
        for (auto& character : *player.user.mutable_characters()) {
            auto& equipment = *character.mutable_value()->mutable_items();
            Remove(equipment, StackOf(equipment, itemId));
        }
    });
}

void FillFreeCells(Player& player) {
    for (const bool ofManiac : {false, true}) {
        WithStock(player, ofManiac, [](auto& stock) {
            // The keys are collected before any of them changes. The set sorts them, so the lowest
            // waiting cell is served first.
            std::set<int> waiting;
            for (const auto& stack : stock) {
                if (stack.key() > StockSlots) waiting.insert(stack.key());
            }
            // The minimum keeps a stack from moving further back. With cell 5 free and 13 and 14
            // waiting, 13 goes to 5 and 14 closes up to 13; with no free cell, 13 would stay, as
            // the first free one is 14.
            for (const int slot : waiting)
                Messages::Find(stock, slot)->set_key(std::min(slot, FirstFreeSlot(stock)));
        });
    }
}

// As a set, it counts an item once even if it is both in stock and on a workbench. A bench with
// item id 0 adds nothing.
std::set<int> ClaimedKinds(const Player& player, bool ofManiac) {
    std::set<int> kinds;
    WithStock(player, ofManiac, [&](const auto& stock) {
        for (const auto& stack : stock) kinds.insert(stack.value().id());
    });
    const auto addProducts = [&](const auto& benches) {
        for (const auto& bench : benches) {
            if (bench.value().itemid() != 0) kinds.insert(bench.value().itemid());
        }
    };
    ofManiac ? addProducts(player.user.maniacworkbenches()) : addProducts(player.user.survivorworkbenches());
    return kinds;
}

bool IsStocked(int itemId) { return !GameCore::Data::AdItems::Contains(itemId); }

std::vector<DrawnItem> DrawItems(const Player& player, bool forManiac, std::int64_t occasion, int count) {
    std::vector<int> all, inStock;
    std::vector<DrawnItem> drawn;
    for (const auto& item : player.config.items()) {
        if (IsManiacId(item.key()) == forManiac && IsStocked(item.key())) all.push_back(item.key());
    }
    WithStock(player, forManiac, [&](const auto& stock) {
        for (const auto& stack : stock) {
            if (stack.key() <= StockSlots) inStock.push_back(stack.value().id());
        }
    });
    std::set<int> kinds = ClaimedKinds(player, forManiac);
    // Each item drawn uses the next occasion, so one call doesn't repeat the same draw.
    for (; count > 0; --count, ++occasion) {
        const auto drawFrom = [&](const auto& items) {
            return items.at(player.Draw(occasion, items.size()));
        };
        const int recipe = drawFrom(all);
        // With eleven kinds claimed, a new first item claims the twelfth cell, and the second
        // piece must then come from what is in sight or was drawn before. The recipe still comes
        // from all items.
        const int piece = std::ssize(kinds) < StockSlots ? recipe : drawFrom(inStock);
        kinds.insert(piece);
        if (!Engine::Contains(inStock, piece)) inStock.push_back(piece);
        drawn.push_back({recipe, piece});
    }
    return drawn;
}

// A count of 0 unlocks nothing either. The recipe is unlocked even if the piece is another item.
void Add(Player& player, const DrawnItem& item, int count) {
    if (count <= 0) return;
    Unlock(player, item.recipe);
    Add(player, item.piece, count);
}

void MoveItem(Player& player, const Rest::User::MoveItem& request) {
    const int inventory = request.charbegin();
    Require(
        (inventory == 0 || inventory == 100) && request.charend() == inventory,
        Refusal::Malformed,
        "Items move within one stock");
    // Only the target must be in sight. The source may be a waiting cell, which lets a waiting
    // stack be moved in.
    Require(request.slotend() >= 1 && request.slotend() <= StockSlots, Refusal::Malformed, "No such slot");
    WithStock(player, IsManiacId(inventory), [&](auto& stock) {
        auto* const from = Messages::Find(stock, request.slotbegin());
        auto* const to = Messages::Find(stock, request.slotend());
        Require(from, Refusal::NotAvailable, "The slot is empty");
        // Both entries were found before either key changes, so an occupied target swaps with the
        // source.
        if (to) to->set_key(request.slotbegin());
        from->set_key(request.slotend());
    });
}

void SetItem(Player& player, const Rest::User::SetItem& request) {
    Rest::StateCharacter& character = player.Character(request.char_());
    Require(
        request.slot() >= 1 && request.slot() <= character.slots(), Refusal::Locked, "The slot is locked");
    auto& equipment = *character.mutable_items();
    // The slot is emptied first. Item 0 asks for no more than that.
    Remove(equipment, Messages::Find(equipment, request.slot()));
    if (request.item() == 0) return;

    WithStock(player, IsManiacId(character.id()), [&](auto& stock) {
        Require(StackOf(stock, request.item()), Refusal::NotAvailable, "The player has no such item");
    });
    // A character carries an item in one slot only: moving it from slot 1 to slot 3 leaves slot 1
    // empty.
    Remove(equipment, StackOf(equipment, request.item()));
    Messages::Add(equipment, request.slot(), {}).mutable_value()->set_id(request.item());
}

void UnlockSlot(Player& player, const Rest::User::UnlockCharacterSlot& request) {
    Rest::StateCharacter& character = player.Character(request.id());
    // Prices are keyed by the number of the slot to open, so a character with 2 slots pays entry
    // 3. Without such an entry the request is refused.
    const auto& price = Lookup(player.config.slotprices(), character.slots() + 1, Refusal::NotAvailable);
    Require(character.level() >= price.unlocklevel(), Refusal::Locked, "The character's level is too low");
    player.PayGold(price.goldprice());
    character.set_slots(character.slots() + 1);
}

} // namespace Standin::Inventory
