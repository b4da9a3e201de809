#pragma once

#include "config/Role.h"
#include "config/Table.h"

#include <cstdint>
#include <string>
#include <vector>

namespace GameCore::Common::Game::Items {

struct ItemLevel {
    std::int32_t level = 0;
    float duration = 0; ///< seconds that its effect lasts
    float cooldown = 0; ///< seconds until another item of its group can be used
    float param1 = 0;   ///< its meaning is up to the item
    float param2 = 0;   ///< its meaning is up to the item
    std::vector<std::int32_t> UnlockSkills;
};

struct ItemData {
    std::int32_t id = 0;
    std::string name; ///< the item's class name
    Data::Table<ItemLevel> levels;
    std::int32_t creationTime = 0; ///< minutes per item
    std::int32_t weight = 0;       ///< per item, counted against a workbench's capacity
    Data::Role role = Data::Role::Survivor;
    bool ready = false;

    /// The highest configured level up to this one: an account may have a level that isn't sold any more.
    const ItemLevel& LevelUpTo(std::int32_t level) const;

    /// Keys of localised texts.
    std::string title() const;
    std::string description() const;
    std::string upgradeText() const;
};

} // namespace GameCore::Common::Game::Items
