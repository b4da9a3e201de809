#pragma once

#include "standin/backend/Player.h"

#include <set>
#include <vector>

/// The stock of each role, with one stack per item, and the characters' equipment, which refers to it.
namespace Standin::Inventory {

constexpr int StockSlots = 12; // further items wait in higher slots, where the player doesn't see them

/// Also unlocks the item at level 1.
void Add(Player& player, int itemId, int count);
/// Lets those that wait change places with the scarcest others in sight.
void BringIntoSight(Player& player, const std::set<int>& itemIds);
/// Takes one piece. The last one also leaves the characters' slots.
void Spend(Player& player, int itemId);
/// The kinds that one role's stock holds, with those that wait, or gets from the workbenches. Each needs a
/// cell.
std::set<int> ClaimedKinds(const Player& player, bool ofManiac);
/// False for the items that only ads give.
bool IsStocked(int itemId);

struct DrawnItem {
    int recipe; ///< of any item, locked or not
    int piece;  ///< the same item, or one that the stock holds if all cells are claimed
};
/// Draws so many of the role's items, for gifts and rewards.
std::vector<DrawnItem> DrawItems(const Player& player, bool forManiac, std::int64_t occasion, int count);
/// Adds so many pieces, if any, and unlocks the recipe.
void Add(Player& player, const DrawnItem& item, int count);

/// Moves the items that didn't fit into the stock to its free cells, in the order of their arrival.
void FillFreeCells(Player& player);

void MoveItem(Player& player, const Rest::User::MoveItem& request);
void SetItem(Player& player, const Rest::User::SetItem& request);
void UnlockSlot(Player& player, const Rest::User::UnlockCharacterSlot& request);

} // namespace Standin::Inventory
