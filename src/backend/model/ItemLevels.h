#pragma once

#include "backend/model/Records.h"
#include "config/Role.h"
#include "reactive/cells/Cell.h"

#include <map>

namespace GameCore::Data::ProfileModel {

/// The player's level of each item; 0 is locked.
class ItemLevels {
public:
    const ICell<int>& Of(int itemId) { return levels[itemId]; }

    /// Whether an item has been unlocked, of any role or of one. These never turn false again.
    const ICell<bool>& HasItems() const { return hasItems; }
    const ICell<bool>& HasItems(Role role) const {
        return role == Role::Maniac ? hasItemsManiac : hasItemsSurvivor;
    }

    void OnSync(const Net::Rest::StateUser& user);

private:
    std::map<int, Cell<int>> levels;
    Cell<bool> hasItems;
    Cell<bool> hasItemsSurvivor;
    Cell<bool> hasItemsManiac;
};

} // namespace GameCore::Data::ProfileModel
