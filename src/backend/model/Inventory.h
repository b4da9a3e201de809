#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/ItemSlot.h"

#include <utility>
#include <vector>

namespace GameCore::Data::ProfileModel {

/// The slots of a role, or of a character's equipment.
class Inventory : public DictionaryBase<ItemSlot> {
public:
    /// A role inventory has the slots 1 to this one.
    static constexpr int Capacity = 12;

    explicit Inventory(Character* owner = nullptr);

    /// Null when every slot holds an item.
    ItemSlot* GetFirstEmptySlot() const;

    /// The moves that bring all items from beyond the capacity into free slots; none if they don't all fit.
    std::vector<std::pair<ItemSlot*, ItemSlot*>> OverflowMoves();

    void Clear() {
        for (ItemSlot* slot : GetAll()) slot->Object(nullptr);
    }

    /// Fills the slots from a map field; `itemOf` gives the item of a `StateItem`.
    template <class Entries, class ItemOf>
    void OnSync(const Entries& entries, const ItemOf& itemOf) {
        Clear();
        for (const auto& entry : entries) Get(entry.key()).Object(itemOf(entry.value()));
    }
};

} // namespace GameCore::Data::ProfileModel
