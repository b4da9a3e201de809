/*
 * Builds numbered slots on demand, finds free ones and plans how to bring items back within the
 * capacity; the moves are only proposed, not made.
 */
#include "backend/model/Inventory.h"

namespace GameCore::Data::ProfileModel {

Inventory::Inventory(Character* owner)
    : DictionaryBase([owner](int number) { return std::make_shared<ItemSlot>(number, owner); }) {}

ItemSlot* Inventory::GetFirstEmptySlot() const {
    return GetFirstMatch([](const ItemSlot& slot) { return !slot.Object().value(); });
}

std::vector<std::pair<ItemSlot*, ItemSlot*>> Inventory::OverflowMoves() {
    std::vector<ItemSlot*> overflow = GetAll();
    std::erase_if(overflow, [](const ItemSlot* slot) { return slot->Id() <= Capacity || slot->IsEmpty(); });

    std::vector<std::pair<ItemSlot*, ItemSlot*>> moves;
    // `Get` creates missing slots, which count as free. With items in 13 and 15 and slots 4 and 9
    // free, the moves are 13 to 4 and 15 to 9; with only 4 free, the list is cleared.
    for (int number = 1; number <= Capacity && moves.size() < overflow.size(); ++number)
        if (ItemSlot& slot = Get(number); slot.IsEmpty()) moves.emplace_back(overflow[moves.size()], &slot);
    if (moves.size() < overflow.size()) moves.clear();
    return moves;
}

} // namespace GameCore::Data::ProfileModel
