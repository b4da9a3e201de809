#pragma once

#include "simulation/fwd.h"

#include <cstdint>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

namespace GameCore::Common::Game::Items {

namespace ItemFactory {

/// Creates the item with this configuration id. Throws for an id that isn't configured, and returns null if
/// this build has no class of the configured name.
std::shared_ptr<BaseItem> CreateItem(std::int32_t type);

std::shared_ptr<BaseItem> CreateItem(const Events::GameInstanceCreateInfo& info);

/// The classes of items, which `ItemClass` enters here.
std::vector<std::type_index>& Types();

inline std::string FullClassName(const std::string& name) { return "GameCore.Common.Game.Items." + name; }

} // namespace ItemFactory

} // namespace GameCore::Common::Game::Items
