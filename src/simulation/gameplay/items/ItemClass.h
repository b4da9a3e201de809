#pragma once

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/players/PlayerObject.h"
#include "tools/serialization/ReflectionUtil.h"

#include <string>

/// Helpers for the source files that define item classes.
namespace GameCore::Common::Game::Items {

/// Registers a class under the name by which the configuration refers to it.
template <class TItem>
struct ItemClass : Tools::ReflectionUtil::ClassName<BaseItem, TItem, ItemData> {
    explicit ItemClass(const std::string& name)
        : Tools::ReflectionUtil::ClassName<BaseItem, TItem, ItemData>(ItemFactory::FullClassName(name)) {
        ItemFactory::Types().emplace_back(typeid(TItem));
    }
};

/// The family of the items that are used through this ability.
template <class TAbility>
BaseItem::Family UsedBy(ItemGroupTypes group) {
    return {group, [](PlayerObject& carrier) -> Abilities::BaseItemAbility* {
                return carrier.playerAbilities->GetAbility<TAbility>();
            }};
}

} // namespace GameCore::Common::Game::Items
