#pragma once

#include "engine/core/Random.h"

#include <iterator>

namespace Engine {

/// Returns a random element of a list that isn't empty.
template <class List>
auto& Pick(Random& random, List& list) {
    return *std::next(std::begin(list), random.Next(static_cast<std::int32_t>(std::size(list))));
}

} // namespace Engine
