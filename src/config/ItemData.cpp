#include "config/ItemData.h"

#include "engine/core/text/Format.h"

namespace GameCore::Common::Game::Items {

std::string ItemData::title() const { return Engine::Format("Item_title_{0}", id); }

std::string ItemData::description() const { return Engine::Format("Item_description_{0}", id); }

std::string ItemData::upgradeText() const { return Engine::Format("Item_upgradeText_{0}", id); }

} // namespace GameCore::Common::Game::Items
