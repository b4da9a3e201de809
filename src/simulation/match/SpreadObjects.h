#pragma once

#include "simulation/fwd.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace GameCore::Common::Game::SpreadObjects {

using Objects = std::vector<std::shared_ptr<GameInstance>>;

/// Picks objects at random that lie far apart. Returns fewer if it runs out of attempts.
Objects InitObjectsSpreaded(const Objects& objects, std::size_t amount);

} // namespace GameCore::Common::Game::SpreadObjects
