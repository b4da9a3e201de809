#include "simulation/gameplay/items/ItemFactory.h"

#include "config/Config.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Items {

std::shared_ptr<BaseItem> ItemFactory::CreateItem(std::int32_t type) {
    const ItemData& data = Data::Config::Inst().Items[type];
    return Tools::ReflectionUtil::Instantiate<BaseItem>(FullClassName(data.name), data);
}

} // namespace GameCore::Common::Game::Items
