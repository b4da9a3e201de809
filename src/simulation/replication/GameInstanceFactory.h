#pragma once

#include "simulation/fwd.h"

#include <memory>

namespace GameCore::Data::GameInstanceFactory {

/// Returns a new object of the record's type, without its values; null for a type that has no class.
std::shared_ptr<GameInstance> Create(const Events::GameInstanceCreateInfo& info);

} // namespace GameCore::Data::GameInstanceFactory
