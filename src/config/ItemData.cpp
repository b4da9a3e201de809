/*
 * Chooses the values for an item's level and builds the keys of its localised texts from its id.
 */
#include "config/ItemData.h"

#include "engine/core/text/Format.h"

namespace GameCore::Common::Game::Items {

const ItemLevel& ItemData::LevelUpTo(std::int32_t level) const {
    // Also the answer for levels below 1. With levels 1, 2 and 5, asking for 4 gives 2.
    const ItemLevel* highest = &levels[1];
    for (const auto& [number, values] : levels) {
        if (number <= level && number > highest->level) highest = &values;
    }
    return *highest;
}

std::string ItemData::title() const { return Engine::Format("Item_title_{0}", id); }

std::string ItemData::description() const { return Engine::Format("Item_description_{0}", id); }

std::string ItemData::upgradeText() const { return Engine::Format("Item_upgradeText_{0}", id); }

} // namespace GameCore::Common::Game::Items
