/*
 * Keeps one shared item per id and refreshes its count from both role inventories.
 */
#include "backend/model/ItemsLinks.h"

#include "messages/clientProtocol.pb.h"

namespace GameCore::Data::ProfileModel {

// The factory uses `levels`, which is set only after the base; that works because it first runs
// when an item is asked for.
ItemsLinks::ItemsLinks(ItemLevels& itemLevels)
    : DictionaryBase([this](int id) { return NewItem(id, 0, false); }), levels(itemLevels) {}

std::shared_ptr<Item> ItemsLinks::NewItem(int id, int count, bool unlimited) const {
    return std::make_shared<Item>(id, levels.Of(id), count, unlimited);
}

void ItemsLinks::OnSync(const Net::Rest::StateUser& user) {
    // Items that are in neither inventory any more must end at 0. An id that comes twice takes the
    // later count, not the sum.
    for (Item* item : GetAll()) item->Count(0);
    for (const auto& entry : user.itemssurvivor()) OnSync(entry.value());
    for (const auto& entry : user.itemsmaniac()) OnSync(entry.value());
}

void ItemsLinks::OnSync(const Net::Rest::StateItem& state) {
    if (Item* known = Find(state.id())) {
        known->Count(state.count());
    } else {
        Add(NewItem(state.id(), state.count(), state.unlimited()));
    }
}

} // namespace GameCore::Data::ProfileModel
