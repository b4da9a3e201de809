#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace GameCore::Common::Game::Items {

class BaseItem;

namespace ItemFactory {

/// Creates the item with this configuration id. Throws for an id that isn't configured, and returns null if
/// this build has no class of the configured name.
std::shared_ptr<BaseItem> CreateItem(std::int32_t type);

inline std::string FullClassName(const std::string& name) { return "GameCore.Common.Game.Items." + name; }

} // namespace ItemFactory

} // namespace GameCore::Common::Game::Items
