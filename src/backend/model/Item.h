#pragma once

#include "backend/model/BaseElement.h"
#include "config/ItemData.h"

#include <memory>

namespace GameCore::Data::ProfileModel {

/// A stack of one item, whose id is that of its configuration record.
class Item : public BaseElement {
public:
    Item(int itemId, const ICell<int>& itemLevel, int pieces = 0, bool neverRunsOut = false);

    /// Null when it isn't configured.
    const Common::Game::Items::ItemData* Config() const;
    const ICell<int>& Count() const { return count; }
    void Count(int v) { count.value(v); }
    const ICell<bool>& Unlimited() const { return unlimited; }
    const ICell<int>& Level() const { return *level; }
    const ICell<bool>& Unlocked() const { return unlocked; }

private:
    Cell<int> count;
    Cell<bool> unlimited;
    std::shared_ptr<ICell<int>>
        level; ///< shared, since a view may keep an item longer than the profile lives
    DerivedCell<bool> unlocked;
};

} // namespace GameCore::Data::ProfileModel
