#pragma once

#include <cstdint>
#include <memory>

namespace GameCore::Common::Game::Items {

class BaseItem;

namespace ItemFactory {

/// Creates the item with this configuration id. Throws for an id that isn't configured, and returns null if
/// this build has no class of the configured name.
std::shared_ptr<BaseItem> CreateItem(std::int32_t type);

} // namespace ItemFactory

} // namespace GameCore::Common::Game::Items
