/*
 * Turns a configuration id into an item: looks up the item's data, expands its configured name to
 * the registered class name and constructs that class with the data.
 */
#include "simulation/gameplay/items/ItemFactory.h"

#include "config/Config.h"
#include "messages/events.pb.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Items {

std::shared_ptr<BaseItem> ItemFactory::CreateItem(std::int32_t type) {
    const ItemData& data = Data::Config::Inst().Items[type];
    return Tools::ReflectionUtil::Instantiate<BaseItem>(FullClassName(data.name), data);
}

// The subtype in the message is the configuration id.
std::shared_ptr<BaseItem> ItemFactory::CreateItem(const Events::GameInstanceCreateInfo& info) {
    return CreateItem(info.instancesubtype());
}

std::vector<std::type_index>& ItemFactory::Types() {
    static std::vector<std::type_index> types; // local, because classes register during static initialisation
    return types;
}

} // namespace GameCore::Common::Game::Items
