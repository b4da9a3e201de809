#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/Item.h"
#include "backend/model/ItemLevels.h"
#include "backend/model/Records.h"

namespace GameCore::Data::ProfileModel {

/// One live item for each id, with the count that the role inventories hold. Characters are equipped with
/// these.
class ItemsLinks : public DictionaryBase<Item> {
public:
    explicit ItemsLinks(ItemLevels& itemLevels);

    using DictionaryBase::Share;

    /// A new item that isn't shared, as the role inventories hold them.
    std::shared_ptr<Item> NewItem(int id, int count, bool unlimited) const;

    void OnSync(const Net::Rest::StateUser& user);

private:
    void OnSync(const Net::Rest::StateItem& state);

    ItemLevels& levels;
};

} // namespace GameCore::Data::ProfileModel
