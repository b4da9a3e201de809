/*
 * Brings the level cells in line with the backend's map and notes which roles have ever had an
 * unlocked item.
 */
#include "backend/model/ItemLevels.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Data::ProfileModel {

void ItemLevels::OnSync(const Net::Rest::StateUser& user) {
    constexpr int FirstManiacItem = 100;
    for (const auto& entry : user.itemlevels()) {
        levels[entry.key()].value(entry.value());
        if (entry.value() <= 0) continue;
        hasItems.value(true);
        (entry.key() < FirstManiacItem ? hasItemsSurvivor : hasItemsManiac).value(true);
    }
    // Items that the backend no longer names are locked again. Their cells are kept, since items
    // refer to them.
    for (auto& [id, level] : levels)
        if (!Messages::Find(user.itemlevels(), id)) level.value(0);
}

} // namespace GameCore::Data::ProfileModel
