#include "backend/common/Log.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/math/Numbers.h"
#include "messages/clientProtocol.pb.h"
#include "tools/EnumUtil.h"

namespace GameCore::Data {
namespace {

using ProfileModel::Item;
using ProfileModel::ItemSlot;

constexpr int SurvivorInventory = 0;
constexpr int ManiacInventory = 100;

/// The number by which the backend knows the slot's inventory.
int InventoryNumber(const ItemSlot& slot, Role role) {
    if (slot.Character()) return slot.Character()->Id();
    return role == Role::Maniac ? ManiacInventory : SurvivorInventory;
}

Net::Rest::User::MoveItem MoveMessage(Role role, const ItemSlot& from, const ItemSlot& to) {
    Net::Rest::User::MoveItem move;
    move.set_charbegin(InventoryNumber(from, role));
    move.set_slotbegin(from.Id());
    move.set_charend(InventoryNumber(to, role));
    move.set_slotend(to.Id());
    return move;
}

void SwapItems(ItemSlot& from, ItemSlot& to) {
    const std::shared_ptr<Item> moved = from.Object().value();
    from.Object(to.Object().value());
    to.Object(moved);
}

void MergeOrSwapItems(ItemSlot& from, ItemSlot& to) {
    const std::shared_ptr<Item> source = from.Object().value();
    const std::shared_ptr<Item> target = to.Object().value();
    // Merging an item into itself would lose it.
    if (!source || !to.Holds(source->Id()) || source == target) return SwapItems(from, to);
    target->Count(Engine::Truncate(static_cast<double>(target->Count().value()) + source->Count().value()));
    source->Count(0);
    from.Object(nullptr);
}

} // namespace

ProfileModel::Inventory& Profile::GetInventory(int number) {
    if (number == SurvivorInventory) return inventorySurvivor;
    if (number == ManiacInventory) return inventoryManiac;
    return characters.Get(number).Inventory();
}

bool Profile::RequestMoveItem(Role role, ItemSlot* from, ItemSlot* to) {
    if (!from || !to) return false;
    MergeOrSwapItems(*from, *to);
    const auto rollBack = [this, from, to, syncsBefore = syncCount] {
        Log::Write("Move Item Failed");
        // After a sync the slots no longer show this move, so swapping them back is wrong until the next one.
        if (syncCount != syncsBefore) Net::Rest::RestClient::Inst().CallUserInfo();
        SwapItems(*from, *to);
    };
    transactions.Start(
        Net::Rest::RestClient::Inst().CallMoveItem(MoveMessage(role, *from, *to)),
        {[] { Log::Write("Move Item Success"); }, rollBack});
    return true;
}

void Profile::ResizeFix() {
    if (HasUnfinishedTransactions()) return; // the answer doesn't show the pending moves yet
    for (const Role role : Tools::EnumUtil::GetValues<Role>()) {
        for (const auto& [from, to] : InventoryOf(role).OverflowMoves()) RequestMoveItem(role, from, to);
    }
}

void Profile::RequestSetItem(int characterId, int slotId, int itemId) {
    characters.Get(characterId)
        .Inventory()
        .Get(slotId)
        .Object(itemId < 1 ? nullptr : itemsLinks.Share(itemId));
    Net::Rest::RestClient::Inst().CallSetItem(characterId, slotId, itemId);
}

void Profile::RequestSetItemInstant(int characterId, int slotId, int itemId, int fromSlotId) {
    RequestSetItem(characterId, slotId, itemId);
    ProfileModel::Character& character = characters.Get(characterId);
    ItemSlot& slot = character.Inventory().Get(slotId);
    const auto holdsItem = [itemId](const ItemSlot& any) { return any.Holds(itemId); };

    if (fromSlotId != 0) {
        ItemSlot& from = character.Inventory().Get(fromSlotId);
        slot.Object(from.Object().value());
        if (&from != &slot) from.Object(nullptr);
    } else if (itemId >= 1) {
        const ItemSlot* stocked = InventoryOf(character.Role()).GetFirstMatch(holdsItem);
        const std::shared_ptr<Item> stock = stocked ? stocked->Object().value() : nullptr;
        slot.Object(itemsLinks.NewItem(
            itemId, stock ? stock->Count().value() : 0, stock && stock->Unlimited().value()));
    }
    for (ItemSlot* other : character.Inventory().GetAllSortedById(holdsItem))
        if (other != &slot) other->Object(nullptr);
}

} // namespace GameCore::Data
